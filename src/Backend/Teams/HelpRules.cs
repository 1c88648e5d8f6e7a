using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The rules for one kind of help request.</summary>
/// <param name="OpenSeconds">How long others can help.</param>
/// <param name="MaxHelpers">The maximum number of helpers.</param>
/// <param name="AskLimit">How often a player can ask within <paramref name="AskSeconds"/>.</param>
/// <param name="AskSeconds">The period for <paramref name="AskLimit"/>.</param>
/// <param name="HelpLimit">How often a player can help within <paramref name="HelpSeconds"/>.</param>
/// <param name="HelpSeconds">The period for <paramref name="HelpLimit"/>.</param>
/// <param name="ForHelper">The reward for each helper, in the format that games read.</param>
/// <param name="ForAsker">The reward for the player who has asked, for each helper.</param>
internal sealed record HelpRules(
    int OpenSeconds, int MaxHelpers, int AskLimit, int AskSeconds, int HelpLimit, int HelpSeconds,
    [property: JsonConverter(typeof(ForGames<GameFiles.Gifts, JsonObject>))] JsonObject ForHelper,
    [property: JsonConverter(typeof(ForGames<GameFiles.Gifts, JsonObject>))] JsonObject ForAsker)
{
    public string HelperPayload { get; } = ForHelper.ToJsonString();

    public string AskerPayload { get; } = ForAsker.ToJsonString();
}
