import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

const service = new BucketsService();
const s3 = 'https://arquivos.example/s3';

describe('File names of records', () => {
  it.each([
    ['a product', service.addBucketProduto({ id: 1, imagem: 'arroz.png' }, s3), { id: 1, imagem: `${s3}/arroz.png` }],
    ['a product without a picture', service.addBucketProduto({ imagem: '' }, s3), { imagem: '' }],
    [
      'a product before the store is known',
      service.addBucketProduto({ imagem: 'a.png' }, undefined),
      { imagem: 'a.png' },
    ],
    [
      'a combo',
      service.addBucketCombo({ nome: 'Feijoada', produtos: [{ imagem: 'feijao.png' }, { imagem: null }] }, s3),
      { nome: 'Feijoada', produtos: [{ imagem: `${s3}/feijao.png` }, { imagem: null }] },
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
