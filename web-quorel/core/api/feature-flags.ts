import { useMemo } from "react"
import { useServerStatus } from "../state/server-status"
import { warnOfDisabledFeature } from "./failure-toasts"

export function useFeatureFlags() {
    const disabledFeatures = useServerStatus()?.disabledFeatures
    return useMemo(
        () => ({
            isFeatureDisabled: (feature: string) => disabledFeatures?.includes(feature) ?? false,
            showFeatureWarning: warnOfDisabledFeature,
        }),
        [disabledFeatures],
    )
}
