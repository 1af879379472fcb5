export { certificateUrl } from './certificates/certs';
export {
  certificateCaption,
  isImageCertificate,
  pickCertificateImage,
  readItemCertificate,
  uploadCertificate,
  type CertificateSource,
  type ItemCertificate,
} from './certificates/itemCerts';
export {
  clearCompare,
  COMPARE_MAX,
  compareCount,
  getCompare,
  inCompare,
  onCompareChange,
  toggleCompare,
} from './compare/compareList';
