import { useAtom } from "jotai"
import { storedAtom } from "@/core/state/stored-atom"

/** The link template for `ExternalPlayerLink`. Empty if the user hasn't set one. */
const externalPlayerLinkAtom = storedAtom("tov-playback-external-player-link", "")

/**
 * Whether paths of local files are encoded as base64 in external links, for players that mishandle percent-encoded
 * URLs.
 */
const encodePathAtom = storedAtom("tov-playback-external-player-link-encode-path", false)

export function useExternalPlayerLink() {
    const [externalPlayerLink, setExternalPlayerLink] = useAtom(externalPlayerLinkAtom)
    const [encodePath, setEncodePath] = useAtom(encodePathAtom)
    return { externalPlayerLink, setExternalPlayerLink, encodePath, setEncodePath }
}
