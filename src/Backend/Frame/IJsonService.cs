using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A service that handles JSON requests from games.</summary>
internal interface IJsonService
{
    /// <summary>
    /// Handles a request and returns the response. Success is added if the response doesn't define it. Throws a <see cref="RefusedException"/> if the
    /// request is refused.
    /// </summary>
    Task<JsonObject> Answer(ServiceCall call);
}
