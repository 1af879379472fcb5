export interface PickerProps {
  visible: boolean;
  onClose: () => void;
}
