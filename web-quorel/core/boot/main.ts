import { prefetchFirstPage } from "./first-page-ahead"
import "@/ui/foundation/styles.css"

void import("./render-client")
void prefetchFirstPage()
