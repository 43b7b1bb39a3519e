/*
 * Starts rendering and prefetching together, so that neither waits for the other.
 */
import { prefetchFirstPage } from "./first-page-prefetch"
import "@/ui/foundation/styles.css"

void import("./render-client")
void prefetchFirstPage()
