/*
 * Checks how `BucketsService` completes the file names in each kind of record. Every row of the
 * table holds a title, the record returned by the service and the record expected. The rows cover
 * the plain base URL, the longer path for payment logos, the default unit, and names or base URLs
 * that are missing.
 */
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

/**
 * The service has no dependencies, so it is created directly, without `TestBed`.
 */
const service = new BucketsService();
const s3 = 'https://arquivos.example/s3';

describe('File names of records', () => {
  // The service calls in the table run while the tests are being collected, before any test
  // starts. An exception in one of them would therefore stop the whole table, not just its own
  // row.
  it.each([
    [
      'a product',
      service.addBucketProduto({ imagem: 'arroz.png', unidade_sigla: 'KG' }, s3),
      { imagem: `${s3}/arroz.png`, unidade_sigla: 'KG' },
    ],
    [
      'a product without picture and unit',
      service.addBucketProduto({ imagem: '', unidade_sigla: null }, s3),
      { imagem: '', unidade_sigla: 'UN' },
    ],
    ['a department', service.addBucketCategoria({ id: 1, imagem: 'a.png' }, s3), { id: 1, imagem: `${s3}/a.png` }],
    [
      'a department before the store is known',
      service.addBucketCategoria({ imagem: 'a.png' }, undefined),
      { imagem: 'a.png' },
    ],
    [
      'a combo',
      service.addBucketCombo({ nome: 'Feijoada', produtos: [{ imagem: 'feijao.png' }, { imagem: null }] }, s3),
      {
        nome: 'Feijoada',
        produtos: [
          { imagem: `${s3}/feijao.png`, unidade_sigla: 'UN' },
          { imagem: null, unidade_sigla: 'UN' },
        ],
      },
    ],
    [
      'a payment method',
      service.addBucketFormaPagamento({ logomarca: 'pix.png' }, s3),
      { logomarca: `${s3}/files/forma_pagamentos/pix.png` },
    ],
    [
      'a payment of a purchase',
      service.addBucketCompraPagamento({ valor: 5, forma_pagamento: { id: 2, logo: 'visa.png' } }, s3),
      { valor: 5, forma_pagamento: { id: 2, logo: `${s3}/files/forma_pagamentos/visa.png` } },
    ],
    [
      'a saved card',
      service.addBucketCartao({ bandeira: 'visa' }, s3),
      { bandeira: 'visa', logomarca: `${s3}/files/forma_pagamentos/visa.png` },
    ],
    ['a saved card without a brand', service.addBucketCartao({ bandeira: '' }, s3), { bandeira: '', logomarca: '' }],
  ])('completes %s', (_, completed, expected) => {
    expect(completed).toEqual(expected);
  });
});
