using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The rules of one kind of help that members ask of each other.</summary>
/// <param name="OpenSeconds">So long others can help.</param>
/// <param name="MaxHelpers">So many can.</param>
/// <param name="AskLimit">So often a player can ask within the seconds that follow.</param>
/// <param name="AskSeconds">See there.</param>
/// <param name="HelpLimit">So often a player can help within the seconds that follow.</param>
/// <param name="HelpSeconds">See there.</param>
/// <param name="ForHelper">What each who helps gets, as games read grants.</param>
/// <param name="ForAsker">What the one who asks gets for each of them.</param>
internal sealed record HelpRules(
    int OpenSeconds, int MaxHelpers, int AskLimit, int AskSeconds, int HelpLimit, int HelpSeconds,
    [property: JsonConverter(typeof(ForGames<GameFiles.Gifts, JsonObject>))] JsonObject ForHelper,
    [property: JsonConverter(typeof(ForGames<GameFiles.Gifts, JsonObject>))] JsonObject ForAsker)
{
    public string HelperPayload { get; } = ForHelper.ToJsonString();

    public string AskerPayload { get; } = ForAsker.ToJsonString();
}
