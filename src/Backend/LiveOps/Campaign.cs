using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>Something that is on for a while, again and again.</summary>
/// <param name="Number">Its own, for ever: games know by it that they have had a campaign's gift.</param>
/// <param name="TemplateName">What it is called.</param>
/// <param name="FirstOn">When it began for the first time, in Unix seconds.</param>
/// <param name="EverySeconds">How long after that it begins again.</param>
/// <param name="LastsSeconds">How long it lasts each time.</param>
/// <param name="Effects">What it changes, as games read it.</param>
internal sealed record Campaign(
    int Number, string TemplateName, long FirstOn, long EverySeconds, long LastsSeconds,
    [property: JsonConverter(typeof(ForGames<GameFiles.Effect[], JsonArray>))] JsonArray Effects)
{
    public long EverySeconds { get; } = ServiceData.AboveZero(EverySeconds);
}
