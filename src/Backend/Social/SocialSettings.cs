using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The authored rules of the social service.</summary>
/// <param name="Avatars">The avatars from which players can choose, by the names of their pictures.</param>
/// <param name="SubscriberAvatars">Additional avatars for subscribers.</param>
/// <param name="GivenNames">The first and the second words of the names for players who haven't chosen one.</param>
/// <param name="PictureHosts">The hosts of players' pictures in other networks.</param>
/// <param name="RefusedWords">Words that are censored as a whole.</param>
/// <param name="RefusedEndings">Endings with which these words are also censored.</param>
/// <param name="RefusedAnywhere">Texts that are censored anywhere in a word.</param>
/// <param name="InnocentWords">Beginnings of words that are never censored.</param>
/// <param name="SecondsBetweenNames">The minimum time between two changes of a player's name.</param>
/// <param name="HighestLevel">The highest level in the games' content. Higher scores are shown as this level.</param>
/// <param name="MatchLimit">The maximum number of matches that a player can have at the same time.</param>
/// <param name="MatchLimitPerOpponent">The maximum number of these with the same opponent, so that nobody can fill another player's list.</param>
/// <param name="ExpirySeconds">The time without a move after which a match ends.</param>
/// <param name="ExpiryReminders">When the active player is reminded, in seconds after the last move.</param>
/// <param name="Formats">The rules of each match format.</param>
internal sealed record SocialSettings(
    string[] Avatars, string[] SubscriberAvatars, string[][] GivenNames, string[] PictureHosts, string[] RefusedWords, string[] RefusedEndings, string[] RefusedAnywhere, string[] InnocentWords, int SecondsBetweenNames,
    int HighestLevel, int MatchLimit, int MatchLimitPerOpponent, int ExpirySeconds, int[] ExpiryReminders,
    [property: JsonConverter(typeof(ForGames<Dictionary<string, GameFiles.Format>, JsonObject>))] JsonObject Formats)
{
    /// <summary>The formats with the rules that the services need.</summary>
    public IReadOnlyDictionary<string, MatchFormat> MatchFormats { get; } =
        Formats.Select(format => format.Value.Deserialize<MatchFormat>()!).ToDictionary(format => format.FormatName);

    /// <summary>The formats for games, without the rules that games take from their own content or don't need.</summary>
    public JsonObject GameFormats { get; } = new(Formats.Select(format =>
    {
        var rules = format.Value!.DeepClone().AsObject();
        rules.Remove(nameof(MatchFormat.WinningScore));
        rules.Remove(nameof(MatchFormat.AmongFriends));
        return KeyValuePair.Create(format.Key, (JsonNode?)rules);
    }));

    /// <summary>Returns the rules of a match, even if its format no longer exists.</summary>
    public MatchFormat FormatOf(MatchRecord match)
    {
        var format = MatchFormats.GetValueOrDefault(match.Format) ?? MatchFormats.Values.First();
        return (match.IsFirstTurnAwaited ? TurnTime.OfFirstTurn : match.IsAmongFriends ? format.AmongFriends : null) is { } time
            ? format with { EnableExpiry = format.EnableExpiry || match.IsFirstTurnAwaited, ExpirySeconds = time.ExpirySeconds, ExpiryNotifications = time.ExpiryNotifications }
            : format;
    }

    public static SocialSettings Read(IConfiguration configuration) => ServiceData.Read<SocialSettings>(configuration, "social.json");
}
