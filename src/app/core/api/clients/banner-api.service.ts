/*
 * Fetches the banners for one place in the store and reports clicks on banners, all through
 * `ApiService`.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ApiResponse } from '@app/core/models/api';
import { type BannerCarousel } from '@app/core/models/banner';
import { type LocalizacaoBanner } from '@app/core/models/tabelas/localizacao-banner';

@Injectable({ providedIn: 'root' })
export class BannerApiService {
  private readonly api = inject(ApiService);
  private readonly layoutUtils = inject(LayoutUtilsService);

  /**
   * `query` goes into the address as it is, so the caller encodes it and leaves out the "?". If it
   * is empty, the address still ends in "?", as in `/banner/localizacao/ofertas/dispositivo/S?`.
   */
  getPorLocalizacao(
    filialId: number,
    cdId: number,
    localizacao: LocalizacaoBanner,
    query = '',
  ): Observable<BannerCarousel> {
    const dispositivo = this.layoutUtils.isMobile() ? 'A' : 'S';
    return this.api
      .get<ApiResponse<BannerCarousel>>(
        'getPorLocalizacao',
        `${this.api.filialAndCdUrl(filialId, cdId)}/banner/localizacao/${localizacao}/dispositivo/${dispositivo}?${query}`,
      )
      .pipe(map(({ data }) => data));
  }

  addClique(id: number): Observable<ApiResponse> {
    return this.api.post('addClique', '/loja/banner/add', { id });
  }

  /**
   * This address expects the id as `bannerId`, whereas `addClique` sends it as `id`.
   */
  addCliqueHomeOmni(bannerId: number): Observable<ApiResponse> {
    return this.api.post('addCliqueHomeOmni', '/loja/banner/home/add', { bannerId });
  }
}
