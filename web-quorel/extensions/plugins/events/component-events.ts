import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginFormSubmittedEvent = pluginEventSender("FormSubmitted", "form:submitted")
export const usePluginEventHandlerTriggeredEvent = pluginEventSender("EventHandlerTriggered", "handler:triggered")
export const usePluginFieldRefSendValueEvent = pluginEventSender("FieldRefSendValue", "field-ref:send-value")

export const usePluginFormResetListener = pluginEventListener("form:reset")
export const usePluginFormSetValuesListener = pluginEventListener("form:set-values")
export const usePluginFieldRefSetValueListener = pluginEventListener("field-ref:set-value")
