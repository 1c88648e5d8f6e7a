using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores matches, and sees to what happens in them by itself: a bot's turn, a reminder, an end because nobody came.</summary>
internal sealed class MatchKeeper(MatchStore store, MatchView view, SocialSettings settings, Pushes pushes, Notifications notifications, Newcomers newcomers, MachineSleep sleep) : IPlayerData
{
    private const int RecentPlayers = 20;
    private const int SecondsKeptAfterEnd = 30 * 86_400;

    /// <summary>Tells what kind of match it is: two who want the same meet.</summary>
    public static string OpenSeat(MatchRecord match) => FormattableString.Invariant($"{match.Format}/{match.Stakes}/{match.Queue}");

    /// <summary>Gives a match as it is at this time, or null.</summary>
    /// <param name="connection">A change, since something may have happened in the meantime.</param>
    /// <param name="now">In Unix seconds.</param>
    /// <param name="afterwards">Takes what is to be told once the change is kept.</param>
    public MatchRecord? Find(SqliteConnection connection, string matchId, long now, Action<Action> afterwards)
    {
        var match = store.Find(connection, matchId);
        if (match is not null && !sleep.IsToMakeUpFor)
        {
            CatchUp(connection, match, now, afterwards);
        }

        return match;
    }

    /// <summary>Lets happen what is due in a match. One that has more time by new rules than when it was stored is due later.</summary>
    public void Advance(SqliteConnection connection, string matchId, long now, Action<Action> afterwards)
    {
        if (store.Find(connection, matchId) is { } match && !CatchUp(connection, match, now, afterwards))
        {
            Save(connection, match);
        }
    }

    public void Save(SqliteConnection connection, MatchRecord match)
    {
        match.View = view.Write(match);
        store.Save(connection, match, DueOn(match), openSeat: match is { IsEnded: false, Players.Count: 1 } ? OpenSeat(match) : null);
    }

    /// <summary>Lets the games of the others at the table ask for the match.</summary>
    public void Tell(MatchRecord match, long except = 0) => pushes.SendUpdate("Match", match.MatchId, match.Players.Where(id => id != except));

    /// <summary>Settles what the match may do to the players' scores, once both sit there.</summary>
    public void Rate(SqliteConnection connection, MatchRecord match)
    {
        if (match is { IsBotMatch: false, Players.Count: 2, Outcomes.Count: 0 } && !settings.FormatOf(match).DisableELO)
        {
            var scores = match.Players.Select(id => (id, Ratings.Of(store.FindPlayer(connection, id)))).ToList();
            match.Outcomes.Add(Ratings.Outcomes(scores[0], scores[1]));
        }
    }

    /// <summary>Ends a match, which is still to be saved, and settles the players' scores.</summary>
    /// <param name="endedBy">Who made the last move, gave up or stayed away.</param>
    /// <param name="winner">0 for a draw. Nobody wins where nobody came.</param>
    /// <param name="now">In Unix seconds.</param>
    public void End(SqliteConnection connection, MatchRecord match, long endedBy, long winner, long now)
    {
        match.End(endedBy, match.Players.Count > 1 ? winner : null, now);
        if (match is { WasConceded: false, TurnCount: > 1 })
        {
            foreach (long player in match.IsBotMatch ? [match.CreatedBy] : match.Players)
            {
                newcomers.NotePlay(connection, player);
            }
        }

        var changes = match.TurnCount < 2 ? null : match.Outcomes.FirstOrDefault(outcome => outcome.Winner == winner)?.Changes;
        foreach (long id in match.IsBotMatch || match.Players.Count == 1 ? [] : match.Players.Where(id => id != match.LeftBy))
        {
            var player = store.FindPlayer(connection, id);
            player.Scores[Ratings.ScoreName] = Ratings.Of(player) + (changes?.FirstOrDefault(change => change.PlayerId == id)?.Change ?? 0);
            long opponent = match.OpponentOf(id);
            if (match.TurnCount > 1)
            {
                player.RecentPlayers.Remove(opponent);
                player.RecentPlayers.Insert(0, opponent);
            }

            while (player.RecentPlayers.Count > RecentPlayers)
            {
                player.RecentPlayers.RemoveAt(RecentPlayers);
            }

            if (match.WasQuietInvitation)
            {
                CountStrikes(player, isInviter: id != match.CreatedBy, wasAbsent: match.WasTimedOut && match.ConcededBy == id);
            }

            store.SavePlayer(connection, id, player);
        }
    }

    /// <summary>Nobody could move while the services were away: whoever must has so much longer. A clock that was set back takes it away again.</summary>
    public void Postpone(SqliteConnection connection, long seconds)
    {
        foreach (string matchId in store.FindRunning(connection))
        {
            var match = store.Find(connection, matchId)!;
            match.AwaySeconds += seconds;
            Save(connection, match);
        }
    }

    /// <summary>A developer's clock has gone back to this time: what happened on a later day has happened now, and the bots act soon.</summary>
    public void BringBack(SqliteConnection connection, long now)
    {
        foreach (string matchId in store.FindRunning(connection))
        {
            var match = store.Find(connection, matchId)!;
            match.AwaySeconds = Math.Min(match.AwaySeconds, now - match.LastMoveOn);
            if (match.BotTurn is { } turn)
            {
                turn.ActsOn = Math.Min(turn.ActsOn, now);
            }

            Save(connection, match);
        }
    }

    /// <summary>The others don't wait for somebody who is gone: the match ends at once.</summary>
    public void Forget(SqliteConnection connection, long playerId)
    {
        foreach (string matchId in store.FindRunning(connection, playerId, withUnopened: true))
        {
            var match = store.Find(connection, matchId)!;
            match.LeftBy = playerId;
            Save(connection, match);
        }

        store.Forget(connection, playerId);
    }

    public bool Clear(SqliteConnection connection, long now) => store.Clear(connection, now - SecondsKeptAfterEnd);

    /// <summary>A player who lets quiet invitations run out gets fewer of them, or sends fewer.</summary>
    private static void CountStrikes(MatchPlayer player, bool isInviter, bool wasAbsent)
    {
        if (isInviter)
        {
            player.InviteAcceptStrikes = wasAbsent ? player.InviteAcceptStrikes + 1 : 0;
        }
        else
        {
            player.InviteStrikes = wasAbsent ? player.InviteStrikes + 1 : 0;
        }
    }

    private long? DueOn(MatchRecord match) => match.IsEnded ? null
        : match.LeftBy > 0 ? 0
        : match.BotTurn is { } turn ? turn.ActsOn
        : Earlier(NextReminder(match) is { } reminder ? match.WaitsSince + reminder.Delay : null, ExpiresOn(match));

    private static long? Earlier(long? first, long? second) => first < second || second is null ? first : second;

    private long? ExpiresOn(MatchRecord match) =>
        settings.FormatOf(match) is { EnableExpiry: true, ExpirySeconds: var seconds } ? match.WaitsSince + seconds + match.ExtraSeconds : null;

    private static MatchReminder? NextReminder(MatchRecord match) => match is { Players.Count: 2, ActivePlayer: > 0 }
        ? match.Reminders.Skip(match.SentReminders).FirstOrDefault(reminder => !reminder.IsLast) : null;

    /// <summary>Tells whether anything was due.</summary>
    private bool CatchUp(SqliteConnection connection, MatchRecord match, long now, Action<Action> afterwards)
    {
        bool wasDue = false;
        for (; DueOn(match) <= now; wasDue = true)
        {
            Advance(connection, match, now, afterwards);
        }

        return wasDue;
    }

    private void Advance(SqliteConnection connection, MatchRecord match, long now, Action<Action> afterwards)
    {
        bool isExpired = match.LeftBy > 0 || (match.BotTurn is null && ExpiresOn(match) <= now);
        if (!isExpired && match.BotTurn is null)
        {
            Remind(match, now, afterwards);
            Save(connection, match);
            return;
        }

        if (isExpired)
        {
            Expire(connection, match, now, afterwards);
        }
        else
        {
            PlayBotTurn(connection, match, match.BotTurn!, now, afterwards);
        }

        afterwards(() => Tell(match));
    }

    private void PlayBotTurn(SqliteConnection connection, MatchRecord match, BotTurn turn, long now, Action<Action> afterwards)
    {
        long player = match.OpponentOf(match.ActivePlayer);
        var notice = new Notice(turn.IsLast ? EndKind(turn.Winner, player) : "turn", player, match.ActivePlayer, player, turn.NotificationTitle, turn.NotificationText, match.MatchId);
        match.PlayBotTurn(turn, now);
        if (turn.IsLast)
        {
            match.EndDescription = turn.EndDescription;
            End(connection, match, notice.From, turn.Winner, now);
        }

        Save(connection, match);
        afterwards(() => notifications.Send(notice));
    }

    private void Expire(SqliteConnection connection, MatchRecord match, long now, Action<Action> afterwards)
    {
        long absent = match.LeftBy > 0 ? match.LeftBy : match.ActivePlayer;
        long other = match.OpponentOf(absent);
        match.WasConceded = true;
        match.WasTimedOut = match.LeftBy == 0;
        match.ConcededBy = absent;
        End(connection, match, absent, other, now);
        Save(connection, match);
        afterwards(() =>
        {
            if (match.WasCalledOff)
            {
                TellOfCancel(match, absent);
                return;
            }

            notifications.Send(new("lostByTime", absent, other, MatchId: match.MatchId));
            notifications.Send(new(match.WasTimedOut ? "wonByTime" : "conceded", other, absent, MatchId: match.MatchId));
        });
    }

    /// <summary>Nobody has won a match that never really began. Whoever wanted it hears that the other didn't.</summary>
    public void TellOfCancel(MatchRecord match, long leaver)
    {
        long waiting = match is { Source: MatchRecord.Random, Players.Count: 2 } ? match.OpponentOf(leaver) : match.CreatedBy;
        if (waiting != leaver || match.Players.Count == 1)
        {
            notifications.Send(match.Source == MatchRecord.Random || match.Players.Count == 1
                ? new("nobodyCame", waiting, 0, MatchId: match.MatchId)
                : new("declined", waiting, leaver, MatchId: match.MatchId));
        }
    }

    /// <summary>Sends the reminder that is due; one is enough when the services were away for several.</summary>
    private void Remind(MatchRecord match, long now, Action<Action> afterwards)
    {
        MatchReminder? last = null;
        while (NextReminder(match) is { } reminder && match.WaitsSince + reminder.Delay <= now)
        {
            last = reminder;
            match.SentReminders++;
        }

        if (last is not null)
        {
            string kind = NextReminder(match) is null ? "lastReminder" : "reminder";
            var notice = new Notice(kind, match.ActivePlayer, match.OpponentOf(match.ActivePlayer), match.RemindersBy, last.Title, last.Text, match.MatchId)
            {
                // Most who are found are at the table, and about to throw.
                IsForOpenGame = match.IsFirstTurnAwaited && kind == "reminder" && pushes.IsOnline(match.ActivePlayer),
            };
            afterwards(() => notifications.Send(notice));
        }
    }

    /// <summary>How the end of a match is told to one of its players.</summary>
    public static string EndKind(long winner, long player) => winner == 0 ? "draw" : winner == player ? "won" : "lost";
}
