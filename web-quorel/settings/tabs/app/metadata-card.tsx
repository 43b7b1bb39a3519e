/*
 * Offers the settings for AniList caching and for fallback episode metadata. Two switches are
 * fields of the surrounding form and wait for it to be saved, while the nested cache-only switch
 * sends its own request. The status it reads and writes says whether AniList is used, so the
 * switch shows the opposite.
 */
import { useGetAnilistCacheLayerStatus, useToggleAnilistCacheLayerStatus } from "@/core/api/anilist-cache-layer"
import { Switch } from "@/ui/fields/switch"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsCard } from "../../settings-card"
import { Indented } from "../indented"

export function MetadataCard() {
    // Undefined counts as caching being on, so the nested switch is shown. Turning caching off in
    // the form removes that switch at once, but sends no cache-only request.
    const isCacheOff: boolean | undefined = useWatch({ name: "disableCacheLayer" })
    return (
        <SettingsCard title="Metadata Providers">
            <div>
                <Field.Switch
                    side="right"
                    name="disableCacheLayer"
                    label="Disable AniList caching"
                    help="If enabled, Tovarin will stop caching AniList requests to disk."
                    moreHelp="By default, all requests made to AniList are cached. This allows Tovarin to keep being usable when AniList goes down. The cache directory is modifiable in the config file."
                />
                {!isCacheOff && (
                    <Indented>
                        <CacheOnlySwitch />
                    </Indented>
                )}
            </div>
            <Field.Switch
                side="right"
                name="useFallbackMetadataProvider"
                label="Use fallback episode metadata"
                help="If enabled, Tovarin will use an alternative source to fetch episode metadata."
            />
        </SettingsCard>
    )
}

/** Applies immediately, because it isn't part of the form. */
function CacheOnlySwitch() {
    // Undefined until the status arrives. Only `true` turns the switch off, so it's shown as on
    // until then.
    const { data: isAnilistUsed } = useGetAnilistCacheLayerStatus()
    // `variables` holds the argument of the latest call, so `chosen` means AniList is used, not
    // that cache-only mode is on. Turning the switch on calls `setAnilistUsed(false)`; while that
    // is pending, `false !== true` keeps the switch on.
    const { mutate: setAnilistUsed, isPending, variables: chosen } = useToggleAnilistCacheLayerStatus()
    return (
        <Switch
            side="right"
            label="Enable cache-only mode"
            moreHelp="Tovarin will use cached data instead of making API requests."
            // Pass the chosen value while the request is pending. If the request fails, `value` changes back, which
            // resets the switch.
            value={(isPending ? chosen : isAnilistUsed) !== true}
            disabled={isPending}
            onValueChange={(isCacheOnly) => setAnilistUsed(!isCacheOnly)}
        />
    )
}
