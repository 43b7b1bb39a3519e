import { RouterProvider } from "@tanstack/react-router"
import { createRoot } from "react-dom/client"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { loadJapaneseTypeface } from "@/ui/foundation/load-japanese-typeface"
import { ignoreStrayClicks } from "@/ui/foundation/stray-clicks"
import { hideInputMethodKeys } from "../browser/input-method-keys"
import { runWhenIdle } from "../browser/run-when-idle"
import { toastDeliveriesAtom } from "../browser/toast"
import { trackWindowVisibility } from "../browser/window-visibility"
import { isMainWindowPage } from "../navigation/main-window-page"
import { appRouter } from "../routes/app-router"
import { appStore } from "../state/app-store"
import { RootErrorFallback } from "../views/root-error-fallback"
import { ClientProviders } from "./client-providers"
import { StartupReadySignal } from "./startup-ready-signal"

const container = document.getElementById("root")
if (!container) throw new Error("The page has no root element")

hideInputMethodKeys()
ignoreStrayClicks()
if (isMainWindowPage()) trackWindowVisibility()

createRoot(container, {
    onUncaughtError: (error, info) => console.error("[Root] Uncaught renderer error", error, info.componentStack),
    onCaughtError: (error, info) => console.error("[Root] Caught renderer error", error, info.componentStack),
}).render(
    <ErrorBoundary fallback={RootErrorFallback}>
        <ClientProviders>
            <StartupReadySignal />
            <RouterProvider router={appRouter} />
        </ClientProviders>
    </ErrorBoundary>,
)

/** Longest delay in ms before the Japanese typeface loads, in case the page is never idle. */
const TYPEFACE_DELAY = 5000
runWhenIdle(loadJapaneseTypeface, TYPEFACE_DELAY)

/**
 * Delay in ms before the code of toasts and dialogs loads, so that the first page loads first. Don't wait until the
 * code is needed: the first toast may report a lost connection, over which its code could no longer load, and the first
 * dialog should open immediately. Also, screen readers only announce toasts reliably if the container of the toasts is
 * already on the page.
 */
const OVERLAYS_DELAY = 5000
setTimeout(() => {
    appStore.set(toastDeliveriesAtom, (count) => count + 1)
    void import("@/ui/overlays/modal")
}, OVERLAYS_DELAY)
