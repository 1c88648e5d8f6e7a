using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A service that games post JSON commands to.</summary>
internal interface IJsonService
{
    /// <summary>Does what a game asks, and gives what the answer holds beside its success. Fails with <see cref="RefusedException"/>.</summary>
    Task<JsonObject> Answer(ServiceCall call);
}
