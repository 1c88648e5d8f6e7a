using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Saves matches, and processes everything that happens in them automatically: a bot's turn, a reminder, or the end if a player's time is over.
/// </summary>
internal sealed class MatchKeeper(MatchStore store, MatchView view, SocialSettings settings, Pushes pushes, Notifications notifications, Newcomers newcomers, MachineSleep sleep) : IPlayerData
{
    private const int RecentPlayers = 20;
    private const int SecondsKeptAfterEnd = 30 * 86_400;

    /// <summary>Returns a text that is the same for all matches whose players can be matched with each other.</summary>
    public static string OpenSeat(MatchRecord match) => FormattableString.Invariant($"{match.Format}/{match.Stakes}/{match.Queue}");

    /// <summary>Returns the current state of a match, or null if it doesn't exist.</summary>
    /// <param name="connection">A transaction for changes, because something may have become due in the match.</param>
    /// <param name="now">In Unix seconds.</param>
    /// <param name="afterwards">Called with actions to run after the transaction is committed.</param>
    public MatchRecord? Find(SqliteConnection connection, string matchId, long now, Action<Action> afterwards)
    {
        var match = store.Find(connection, matchId);
        if (match is not null && !sleep.IsToMakeUpFor)
        {
            CatchUp(connection, match, now, afterwards);
        }

        return match;
    }

    /// <summary>
    /// Processes everything that is due in a match. If nothing is, because new rules allow more time than when the match was saved, saves the new due
    /// time.
    /// </summary>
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

    /// <summary>Notifies the games of the other players, which then request the match.</summary>
    public void Tell(MatchRecord match, long except = 0) => pushes.SendUpdate("Match", match.MatchId, match.Players.Where(id => id != except));

    /// <summary>Calculates how each possible result will change the players' ratings, once both have joined.</summary>
    public void Rate(SqliteConnection connection, MatchRecord match)
    {
        if (match is { IsBotMatch: false, Players.Count: 2, Outcomes.Count: 0 } && !settings.FormatOf(match).DisableELO)
        {
            var scores = match.Players.Select(id => (id, Ratings.Of(store.FindPlayer(connection, id)))).ToList();
            match.Outcomes.Add(Ratings.Outcomes(scores[0], scores[1]));
        }
    }

    /// <summary>Ends a match and updates the players' ratings. The caller must save the match.</summary>
    /// <param name="endedBy">The player who made the last move, gave up or ran out of time.</param>
    /// <param name="winner">0 for a draw. A match without an opponent has no winner.</param>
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

    /// <summary>
    /// Extends all deadlines, because nobody could play while the services were stopped. If the clock was set back, <paramref name="seconds"/> is
    /// negative.
    /// </summary>
    public void Postpone(SqliteConnection connection, long seconds)
    {
        foreach (string matchId in store.FindRunning(connection))
        {
            var match = store.Find(connection, matchId)!;
            match.AwaySeconds += seconds;
            Save(connection, match);
        }
    }

    /// <summary>
    /// Called when a developer has set the clock back. Moves everything that happened later to the present, and lets the bots play soon.
    /// </summary>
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

    /// <summary>Ends the matches of a deleted player immediately, so that the opponents don't have to wait.</summary>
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

    /// <summary>
    /// Counts how often in a row a player has let the time run out in matches from quiet invitations. Such players receive or send fewer of them.
    /// </summary>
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

    /// <summary>Returns true if anything was due.</summary>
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

    /// <summary>Notifies the player who was waiting that a match was cancelled before both had played. Such a match has no winner.</summary>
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

    /// <summary>Sends the latest reminder that is due. Earlier ones, from a time when the services were stopped, are skipped.</summary>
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
                // Most players who were just matched are already at the table and about to roll.
                IsForOpenGame = match.IsFirstTurnAwaited && kind == "reminder" && pushes.IsOnline(match.ActivePlayer),
            };
            afterwards(() => notifications.Send(notice));
        }
    }

    /// <summary>Returns the kind of notification with which a player learns the result of a match.</summary>
    public static string EndKind(long winner, long player) => winner == 0 ? "draw" : winner == player ? "won" : "lost";
}
