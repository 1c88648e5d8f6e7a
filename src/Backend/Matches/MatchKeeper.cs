using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores matches and sees to what happens in them by itself: a bot's turn, a reminder, an end because nobody came.</summary>
internal sealed class MatchKeeper(MatchStore store, SocialSettings settings, Pushes pushes)
{
    /// <summary>Gives a match as it is at this time, or null.</summary>
    public MatchRecord? Find(SqliteConnection connection, string matchId, long now)
    {
        var match = store.Find(connection, matchId);
        if (match is not null && DueOn(match) <= now)
        {
            Advance(match, now);
            Save(connection, match);
        }

        return match;
    }

    public void Save(SqliteConnection connection, MatchRecord match) => store.Save(
        connection, match, DueOn(match),
        openSeat: match is { IsEnded: false, Players.Count: 1 } ? OpenSeat(match.Queue, match.Format, match.Stakes) : null,
        openScore: match.Players.Count == 1 ? store.FindPlayer(connection, match.CreatedBy).Scores.Values.FirstOrDefault() : 0);

    public static string OpenSeat(string queue, string format, int stakes) => FormattableString.Invariant($"{format}/{stakes}/{queue}");

    public MatchFormat FormatOf(MatchRecord match) => settings.MatchFormats[match.Format];

    /// <summary>Lets the games of the others at the table ask for the match.</summary>
    public void Tell(MatchRecord match, long except = 0) => pushes.SendUpdate("Match", match.MatchId, match.Players.Where(id => id != except));

    public long? ExpiresOn(MatchRecord match) => !match.IsEnded && FormatOf(match) is { EnableExpiry: true, ExpirySeconds: var seconds }
        ? match.LastMoveOn + seconds + match.ExtraSeconds : null;

    private long? DueOn(MatchRecord match) => match.IsEnded ? null : match.BotTurn is { } turn ? turn.ActsOn : ExpiresOn(match);

    private void Advance(MatchRecord match, long now)
    {
        if (match.BotTurn is { } turn)
        {
            match.PlayBotTurn(turn, now);
        }
        else
        {
            long absent = match.ActivePlayer;
            match.WasTimedOut = match.WasConceded = true;
            match.ConcededBy = absent;
            match.End(absent, match.OpponentOf(absent) is > 0 and var winner ? winner : null, now);
        }
    }
}
