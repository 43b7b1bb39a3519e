export { toast } from "sonner"
