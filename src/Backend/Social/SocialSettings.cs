using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The authored rules of the social service.</summary>
/// <param name="Avatars">The faces that players choose from, by the names of their pictures.</param>
/// <param name="SubscriberAvatars">The faces that games offer to subscribers, too.</param>
/// <param name="GivenNames">The first and the second words of the names for players who have chosen none.</param>
/// <param name="PictureHosts">Where the pictures lie that players have in other networks.</param>
/// <param name="RefusedWords">Nobody shall have to read one of these,</param>
/// <param name="RefusedEndings">with one of these behind it or without,</param>
/// <param name="RefusedAnywhere">nor a word in which one of these stands,</param>
/// <param name="InnocentWords">unless it begins with one of these.</param>
/// <param name="SecondsBetweenNames">A player who has a new name keeps it so long.</param>
/// <param name="HighestLevel">The last level that the games' content has. A score above it stands there, too.</param>
/// <param name="MatchLimit">So many matches can a player have at once,</param>
/// <param name="MatchLimitPerOpponent">and so many of them with the same player: nobody shall fill another's list.</param>
/// <param name="ExpirySeconds">After this time without a move a match ends.</param>
/// <param name="ExpiryReminders">When the player to move is reminded, in seconds after the last move.</param>
/// <param name="Formats">The rules of each kind of match.</param>
internal sealed record SocialSettings(
    string[] Avatars, string[] SubscriberAvatars, string[][] GivenNames, string[] PictureHosts, string[] RefusedWords, string[] RefusedEndings, string[] RefusedAnywhere, string[] InnocentWords, int SecondsBetweenNames,
    int HighestLevel, int MatchLimit, int MatchLimitPerOpponent, int ExpirySeconds, int[] ExpiryReminders,
    [property: JsonConverter(typeof(ForGames<Dictionary<string, GameFiles.Format>, JsonObject>))] JsonObject Formats)
{
    /// <summary>The formats as the services themselves read them.</summary>
    public IReadOnlyDictionary<string, MatchFormat> MatchFormats { get; } =
        Formats.Select(format => format.Value.Deserialize<MatchFormat>()!).ToDictionary(format => format.FormatName);

    /// <summary>The formats as games read them. When a match is won, their own content tells them.</summary>
    public JsonObject GameFormats { get; } = new(Formats.Select(format =>
    {
        var rules = format.Value!.DeepClone().AsObject();
        rules.Remove(nameof(MatchFormat.WinningScore));
        rules.Remove(nameof(MatchFormat.AmongFriends));
        return KeyValuePair.Create(format.Key, (JsonNode?)rules);
    }));

    /// <summary>The rules of a match, also of one whose format is no more.</summary>
    public MatchFormat FormatOf(MatchRecord match)
    {
        var format = MatchFormats.GetValueOrDefault(match.Format) ?? MatchFormats.Values.First();
        return (match.IsFirstTurnAwaited ? TurnTime.OfFirstTurn : match.IsAmongFriends ? format.AmongFriends : null) is { } time
            ? format with { EnableExpiry = format.EnableExpiry || match.IsFirstTurnAwaited, ExpirySeconds = time.ExpirySeconds, ExpiryNotifications = time.ExpiryNotifications }
            : format;
    }

    public static SocialSettings Read(IConfiguration configuration) => ServiceData.Read<SocialSettings>(configuration, "social.json");
}
