using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>A recurring campaign.</summary>
/// <param name="Number">
/// The unique number of the campaign, which must never change: games use it to remember that they have received a campaign's gift.
/// </param>
/// <param name="FirstOn">When the campaign first begins, in Unix seconds.</param>
/// <param name="EverySeconds">The time from one start to the next.</param>
/// <param name="LastsSeconds">The duration of the campaign.</param>
/// <param name="Effects">The effects, in the format that games read.</param>
internal sealed record Campaign(
    int Number, string TemplateName, long FirstOn, long EverySeconds, long LastsSeconds,
    [property: JsonConverter(typeof(ForGames<GameFiles.Effect[], JsonArray>))] JsonArray Effects)
{
    public long EverySeconds { get; } = ServiceData.AboveZero(EverySeconds);
}
