import { useRouter } from "@/core/navigation/router"
import { Button } from "@/ui/feedback/button"
import { Select } from "@/ui/fields/select"
import { compareOnlinestreamProviderOptions, toOnlinestreamProviderOption } from "../onlinestream-options"
import { StreamCachePopover } from "./stream-cache-popover"
import type { OnlineStream } from "./use-online-stream"

const ADD_PROVIDER = { label: "Find other providers", value: "add-provider" }

interface StreamSourceSelectsProps {
    mediaId: number
    page: OnlineStream
}

/** Lets the user select the stream's provider and server. */
export function StreamSourceSelects({ mediaId, page }: StreamSourceSelectsProps) {
    const { push } = useRouter()
    const { providerRequest, extensions, provider, servers, server } = page
    const providers = (extensions ?? []).map(toOnlinestreamProviderOption).sort(compareOnlinestreamProviderOptions)
    const serverOptions = Array.isArray(servers) ? servers.map((name) => ({ label: name, value: name })) : []

    return (
        <>
            {provider && providerRequest.isLoadingError ? (
                <>
                    <span className="text-muted text-xs">The providers could not be loaded</span>
                    <Button
                        size="sm"
                        intent="gray-subtle"
                        loading={providerRequest.isFetching}
                        onClick={() => void providerRequest.refetch()}
                    >
                        Retry
                    </Button>
                </>
            ) : (
                <Select
                    size="sm"
                    required
                    name="Provider"
                    placeholder="Select provider"
                    fieldClass="w-fit"
                    value={provider ?? ""}
                    options={[...providers, ADD_PROVIDER]}
                    onValueChange={(value) => {
                        if (value === ADD_PROVIDER.value) push("/extensions?tab=marketplace&type=onlinestream-provider")
                        else page.chooseProvider(value)
                    }}
                />
            )}
            {serverOptions.length > 0 && (
                <Select
                    size="sm"
                    required
                    name="Server"
                    fieldClass="w-fit"
                    value={server ?? ""}
                    options={serverOptions}
                    disabled={serverOptions.length === 1}
                    onValueChange={page.chooseServer}
                />
            )}
            <StreamCachePopover mediaId={mediaId} onEmptied={page.retryIfFailed} />
        </>
    )
}
