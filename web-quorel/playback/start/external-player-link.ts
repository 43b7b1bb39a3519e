import { getServerBaseUrl } from "@/core/api/server-address"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"

const log = createLogger("EXTERNAL PLAYER LINK")
const mediaLinksLog = createLogger("MEDIALINKS")

const FORBIDDEN_IN_FILE_NAMES = /[\\/:*?"<>|]/g
/** Characters in a title that could change the meaning of the link, so they're encoded. */
const MEANINGFUL_IN_LINKS = /[%&#;+]/g

interface ServerMedia {
    endpoint: string
    /** Returns the query parameter that authorizes the player to read the file, including its leading "?" or "&". */
    onTokenQueryParam?: () => Promise<string>
}

/**
 * Fills in the user's link template, such as "player://{url}". Opening the link starts an external player with the
 * video.
 */
export class ExternalPlayerLink {
    private _urlToSend = ""
    private _subtitleUrls: string[] = []
    private _episodeNumber: number | null = null
    private _mediaTitle: string | null = null

    constructor(private readonly _playerLink: string) {}

    setUrl(url: string): void {
        this._urlToSend = url
    }

    setSubtitleUrls(urls: string[]): void {
        this._subtitleUrls = urls
    }

    setEpisodeNumber(episodeNumber: number | null | undefined): void {
        this._episodeNumber = episodeNumber ?? null
    }

    setMediaTitle(title: string | null | undefined): void {
        this._mediaTitle = title ?? null
    }

    /** Selects a file on the server. Await this before calling `getFullUrl`. */
    async to({ endpoint, onTokenQueryParam }: ServerMedia): Promise<void> {
        const token = (await onTokenQueryParam?.()) ?? ""
        this._urlToSend = getServerBaseUrl() + endpoint + token
        mediaLinksLog.info("Formatted URL to send", redactSecrets(this._urlToSend))
    }

    getFullUrl(): string {
        const url = this._getUrlToSend()
        log.info("Sending URL to external player", redactSecrets(url))
        return this._formatFinalUrl(url)
    }

    private _getUrlToSend(): string {
        return this._formatTemplateUrl(this._urlToSend)
    }

    /**
     * If the link template contains a "?", encodes the URL, because it's assumed to be the value of a query parameter.
     */
    private _formatTemplateUrl(url: string): string {
        const { scheme, host } = getServerLocation()
        const complete = fill(fill(url, "{{SCHEME}}", scheme), "{{HOST}}", host)
        return this._playerLink.includes("?") ? encodeURIComponent(complete) : complete
    }

    private _cleanTitle(title: string): string {
        return title.replace(FORBIDDEN_IN_FILE_NAMES, "").replace(MEANINGFUL_IN_LINKS, encodeURIComponent)
    }

    private _formatFinalUrl(url: string): string {
        const { scheme, host, hostname } = getServerLocation()
        const subtitles = this._subtitleUrls.map((subtitle) => this._formatTemplateUrl(subtitle))
        const values = {
            "{scheme}": scheme,
            "{host}": host,
            "{hostname}": hostname,
            "{mediaTitle}": this._cleanTitle(this._mediaTitle ?? ""),
            "{episodeNumber}": String(this._episodeNumber ?? ""),
            "{mime}": "video/webm",
        }
        const described = Object.entries(values)
            .reduce((link, [placeholder, value]) => fill(link, placeholder, value), this._playerLink)
            .replaceAll("{subtitleUrl}", () => subtitles[0] ?? "")
            .replaceAll("{subtitleUrls}", () => subtitles.join(","))
        const link = fill(described, "{formattedTitle}", this._formatTitle())
        log.info("Formatted external player link", redactSecrets(link))

        const fullLink = fill(link, "{url}", url)
        // Android intents specify the URL's scheme separately, so remove it here.
        return link.startsWith("intent://") ? fullLink.replace(/intent:\/\/https?:\/\//, "intent://") : fullLink
    }

    private _formatTitle(): string {
        const title = this._mediaTitle ?? ""
        const isNumbered = title && this._episodeNumber !== null
        return this._cleanTitle(isNumbered ? `Episode ${this._episodeNumber} - ${title}` : title)
    }
}

/** Replaces the first occurrence of the placeholder. A "$" in the value has no special meaning. */
function fill(text: string, placeholder: string, value: string): string {
    return text.replace(placeholder, () => value)
}

/**
 * Returns the location of the server instead of the page's, because external players can't open the page's URL in the
 * desktop app.
 */
function getServerLocation(): { scheme: string; host: string; hostname: string } {
    const { protocol, host, hostname } = new URL(getServerBaseUrl())
    return { scheme: protocol.replace(":", ""), host, hostname }
}
