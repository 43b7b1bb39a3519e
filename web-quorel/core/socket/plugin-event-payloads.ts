import type { AnimeEntryEpisode } from "../records/anime-entry"
import type { AnimeMedia } from "../records/anime-media"
import type { OnlineStreamEpisode } from "../records/onlinestream"
import type { PluginActions } from "../records/plugin-action"
import type { PluginComponents } from "../records/plugin-component"
import type { PluginDebugLine } from "../records/plugin-debug-log"
import type { PluginDefinedId } from "../records/plugin-defined-id"
import type {
    PluginDOMElement,
    PluginDOMEventRecord,
    PluginDOMManipulation,
    PluginDOMObservation,
    PluginDOMQuery,
} from "../records/plugin-dom"
import type { EpisodeTabContent, EpisodeTabDescription, EpisodeTabSelection } from "../records/plugin-episode-tab"
import type { PluginCommandPaletteInfo, PluginCommandPaletteItem, PluginModalState } from "../records/plugin-modal"
import type { PluginTrayBadge, PluginTrayIconData } from "../records/plugin-tray"
import type { WebviewIframePayload, WebviewSidebarPayload } from "../records/plugin-webview"
import type { PluginClientEvents, PluginServerEvents } from "./plugin-event-types"

type TypeOf<Events> = Events[keyof Events]
export type ClientPluginEventType = TypeOf<typeof PluginClientEvents>
export type ServerPluginEventType = TypeOf<typeof PluginServerEvents>

type Nothing = Record<string, never>

type ActionPlace =
    | "anime-page-buttons"
    | "anime-page-dropdown-items"
    | "manga-page-buttons"
    | "manga-page-dropdown-items"
    | "manga-library-dropdown-items"
    | "media-card-context-menu-items"
    | "anime-library-dropdown-items"
    | "episode-card-context-menu-items"
    | "episode-grid-item-menu-items"

/** The media item or episode for which the user selected a plugin's action. */
export interface PluginActionContext {
    media?: AnimeMedia
    episode?: AnimeEntryEpisode | OnlineStreamEpisode | null
    type?: string
}

interface KnownClientPayloads {
    "webview:mounted": { slot: string }
    "webview:loaded": { slot: string }
    "webview:unmounted": { slot: string }
    "webview:post-message": { slot: string; eventName: string; event: unknown }
    "command-palette:input": { value: string }
    "command-palette:item-selected": { itemId: PluginDefinedId }
    "action:clicked": { actionId: PluginDefinedId; event: PluginActionContext }
    "anime:entry-episode-tabs:render": { mediaId: number }
    "anime:entry-episode-tab:open": { mediaId: number }
    "anime:entry-episode-tab:select-episode": EpisodeTabSelection
    "anime:entry-episode-tab:state-changed": { isOpen: boolean }
    "form:submitted": { formName: string; data: { [name: string]: unknown } }
    "screen:changed": { pathname: string; query: string }
    "handler:triggered": { handlerName: string; event: { [name: string]: unknown } }
    "field-ref:send-value": { fieldRef: PluginDefinedId; value: unknown }
    "dom:query-result": { requestId: PluginDefinedId; elements: PluginDOMElement[] }
    "dom:query-one-result": { requestId: PluginDefinedId; element: PluginDOMElement | null }
    "dom:observe-result": { observerId: PluginDefinedId; elements: PluginDOMElement[] }
    "dom:create-result": { requestId: PluginDefinedId; element: PluginDOMElement }
    "dom:element-updated": { elementId: PluginDefinedId; action: string; result?: unknown; requestId: PluginDefinedId }
    "dom:event-triggered": { elementId: string; eventType: string; event: PluginDOMEventRecord }
    "dom:viewport-size": { width: number; height: number }
    "marketplace:get-url-result": { requestId: PluginDefinedId; url: string }
}

interface KnownServerPayloads {
    "tray:updated": { components: PluginComponents }
    "tray:icon": PluginTrayIconData
    "tray:badge-updated": PluginTrayBadge
    "tray:open": { extensionId: string }
    "tray:close": { extensionId: string }
    "modal:updated": PluginModalState
    "webview:iframe": WebviewIframePayload
    "webview:sidebar": WebviewSidebarPayload
    "webview:sync-state": { webviewId: string; key: string; value: unknown }
    "webview:close": { webviewId: string }
    "command-palette:info": Omit<PluginCommandPaletteInfo, "extensionId">
    "command-palette:updated": { items: PluginCommandPaletteItem[]; placeholder: string }
    "command-palette:set-input": { value: string }
    "anime:entry-episode-tabs:updated": { tabs: EpisodeTabDescription[] }
    "anime:entry-episode-tab:episode-collection": EpisodeTabContent
    "form:reset": { formName: string; fieldToReset: string }
    "form:set-values": { formName: string; data: { [name: string]: unknown } }
    "field-ref:set-value": { fieldRef: PluginDefinedId; value: unknown }
    "screen:navigate-to": { path: string }
    "dom:query": PluginDOMQuery
    "dom:query-one": PluginDOMQuery
    "dom:observe": PluginDOMObservation
    "dom:observe-in-view": PluginDOMObservation & { margin: string }
    "dom:stop-observe": { observerId: PluginDefinedId }
    "dom:create": { tagName: string; requestId: PluginDefinedId }
    "dom:manipulate": PluginDOMManipulation
    "dom:clipboard:write": { text: string }
    "debug:log": PluginDebugLine
    "marketplace:get-url": { requestId: PluginDefinedId }
    "marketplace:set-url": { url: string }
}

/** Payloads of the events that the client sends to plugins, by event type. */
export type ClientPluginEvents = {
    [Type in ClientPluginEventType]: Type extends keyof KnownClientPayloads ? KnownClientPayloads[Type] : Nothing
}

/** Payloads of the events that plugins send to the client, by event type, after a `Reader` has converted them. */
export type ServerPluginEvents = {
    [Type in ServerPluginEventType]: Type extends keyof KnownServerPayloads
        ? KnownServerPayloads[Type]
        : Type extends `action:${ActionPlace}:updated`
          ? PluginActions
          : Nothing
}

/** A value as a plugin sends it: any member may be missing or null. */
export type Sent<Value> = Value extends (infer Item)[]
    ? Sent<Item>[]
    : Value extends object
      ? { [Name in keyof Value]?: Sent<Value[Name]> | null }
      : Value

/** Payloads of the events that plugins send to the client, by event type, before a `Reader` has converted them. */
export type SentPluginEvents = { [Type in ServerPluginEventType]: Sent<ServerPluginEvents[Type]> }
