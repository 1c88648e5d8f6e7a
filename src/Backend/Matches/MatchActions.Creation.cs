using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>How matches begin.</summary>
internal sealed partial class MatchActions
{
    private const int MaxMetaLength = 500;
    private const int MaxReminders = 10;

    /// <summary>
    /// How long players who have closed the game before their first turn are still matched with others. Players who stay connected are matched until
    /// the time for that turn is over.
    /// </summary>
    private const int SecondsAfterLeaving = 120;

    /// <summary>Limits how many players from other homes are matched with players of one home who then don't play.</summary>
    private readonly SenderAttempts _guests = new(5, TimeSpan.FromMinutes(10), time);

    /// <summary>Adds the player to the match of someone who is waiting, or creates a new match that waits for an opponent.</summary>
    private SocialDeed FindMatch(SocialCall call)
    {
        var wanted = ReadMatch(call);
        wanted.Source = MatchRecord.Random;
        wanted.Queue = ReadMeta(call, "QueueName");
        wanted.Locale = ReadMeta(call, "Locale");
        wanted.IsActiveMatch = call.Body.Flag("IsActiveMatch");
        bool isBotMatch = call.Body.Flag("IsBotMatch");
        return SocialDeed.Change(connection =>
        {
            if (call.Body.Text("MatchId").Length > 0)
            {
                return TakeSeatByBot(connection, call);
            }

            RequireRoom(connection, call.PlayerId);
            if (isBotMatch)
            {
                SeatBot(wanted, ChooseBot(connection, call), movesFirst: call.Body.Flag("BotMoveFirst"));
                return Open(connection, wanted, call);
            }

            if (FindSeat(connection, wanted, call) is not { } match)
            {
                return Open(connection, wanted, call);
            }

            match.Players.Add(call.PlayerId);
            match.ActivePlayer = match.ActivePlayer == 0 ? call.PlayerId : match.ActivePlayer;
            match.Touch(call.Now);
            ReadReminders(call, match);
            return Open(connection, match, call);
        });
    }

    /// <summary>
    /// Returns the match of the player who has waited longest, among those who have played their first turn, are connected, or have only just started
    /// to wait. Players who often leave their opponents waiting are matched with fewer of them, and all players of a home share this limit. Within a
    /// home, it doesn't apply.
    /// </summary>
    private MatchRecord? FindSeat(SqliteConnection connection, MatchRecord wanted, SocialCall call)
    {
        var home = newcomers.HomeOf(call.Body.Sender);
        var seats = store.FindOpenSeats(connection, MatchKeeper.OpenSeat(wanted), call.PlayerId, since: call.Now - TurnTime.OfFirstTurn.ExpirySeconds);
        foreach (var seat in seats.Where(seat => seat.HasPlayed || seat.MovedOn >= call.Now - SecondsAfterLeaving || pushes.IsOnline(seat.PlayerId)).DistinctBy(seat => seat.PlayerId))
        {
            if (!IsBlocked(connection, call.PlayerId, seat.PlayerId) && (seat.Home == home || _guests.Take(seat.Home)))
            {
                var match = store.Find(connection, seat.MatchId)!;
                (match.GuestOf, match.GuestOfNetwork) = seat.Home == home ? ("", "") : (seat.Home.Name, seat.Home.Network);
                return match;
            }
        }

        return null;
    }

    /// <summary>
    /// Adds a bot to the player's waiting match because no opponent was found. If one has joined in the meantime, the match stays as it is.
    /// </summary>
    private JsonObject TakeSeatByBot(SqliteConnection connection, SocialCall call)
    {
        var match = RequireMatch(connection, call);
        if (match is not { Status: MatchRecord.Init, Players.Count: 1, Stakes: 0 })
        {
            return Answer(match, call);
        }

        SeatBot(match, ChooseBot(connection, call), movesFirst: call.Body.Flag("BotMoveFirst"));
        return Open(connection, match, call);
    }

    /// <summary>Creates a match with a certain player: a challenge, a rematch, or the answer to an invitation.</summary>
    private SocialDeed CreateCustomMatch(SocialCall call)
    {
        long opponent = call.Body.Number("OpponentPlayerId");
        string invitationId = call.Body.Text("InvitationId");
        var wanted = ReadMatch(call);

        // Only matches with a random opponent may have this source.
        wanted.Source = ReadMeta(call, "Source") is var source && source != MatchRecord.Random ? source : "";
        wanted.RematchOf = call.Body.Text("RematchId");
        return SocialDeed.Change(connection =>
        {
            if (wanted.RematchOf.Length > 0)
            {
                if (store.Find(connection, wanted.RematchOf) is not { IsEnded: true } old || !old.Players.Contains(call.PlayerId) || !old.Players.Contains(opponent))
                {
                    throw new RefusedException(ErrorCodes.WrongMatch);
                }

                wanted.Stakes = old.Stakes;
                if (store.FindRematch(connection, wanted.RematchOf) is { } rematch)
                {
                    return WithMyState(connection, call, Answer(rematch, call));
                }
            }

            if (invitationId.Length > 0)
            {
                // The invitation is used up even if the match can't be created. Otherwise, the game would try again every second.
                opponent = TakeInvitation(connection, call.PlayerId, invitationId, wanted) == opponent ? opponent : 0;
            }

            int refusal = CheckOpponent(connection, call.PlayerId, opponent);
            if (refusal != 0)
            {
                return SocialDeed.Refuse(refusal, WithMyState(connection, call, []));
            }

            if (bots.All.ContainsKey(opponent))
            {
                SeatBot(wanted, opponent, movesFirst: false);
            }
            else
            {
                wanted.Players.Add(opponent);
            }

            return WithMyState(connection, call, Open(connection, wanted, call));
        });
    }

    /// <summary>Stores the initial state of a match. It comes from the first game that opens the match; the other one adopts it.</summary>
    private SocialDeed StartMatch(SocialCall call)
    {
        var (quoted, record) = ReadRecord(call);
        var (locale, gameMeta, difficulty) = (ReadMeta(call, "Locale"), ReadMeta(call, "GameMeta"), ReadMeta(call, "Difficulty"));
        return SocialDeed.RepeatableChange(connection =>
        {
            var match = RequireMatch(connection, call);
            if (match.Status != MatchRecord.Init)
            {
                return Answer(match, call);
            }

            // The record may only contain a turn if a bot has begun.
            if (record?.Suits(match) != true || record.MatchId != match.MatchId || record.TurnCount > match.TurnCount
                || (record.TurnCount > 0 && record.LastPlayer == call.PlayerId))
            {
                return SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
            }

            match.State = match.IsBotMatch ? quoted : record.Write();
            match.Turns = Google.Protobuf.ByteString.CopyFrom(record.Turns);
            match.Status = MatchRecord.InProgress;
            match.Locale = locale.Length > 0 ? locale : match.Locale;
            match.GameMeta = gameMeta.Length > 0 ? gameMeta : match.GameMeta;
            match.Difficulty = difficulty.Length > 0 ? difficulty : match.Difficulty;
            match.Touch(call.Now);
            Save(connection, match, call);
            long opponent = match.OpponentOf(call.PlayerId);
            if (match.CreatedBy == call.PlayerId && match.IsUnanswered(opponent) && pushes.IsOnline(opponent))
            {
                // Opponents who are online can join at once. Devices are only notified when there is a turn to answer.
                call.Afterwards(() => notifications.Send(new(ChallengeKind(match), opponent, call.PlayerId, MatchId: match.MatchId) { IsForOpenGame = true }));
            }

            return Answer(match, call);
        });
    }

    /// <summary>Returns the kind of notification for a player who is challenged.</summary>
    private static string ChallengeKind(MatchRecord match) => match.RematchOf.Length > 0 ? "rematch" : "challenge";

    /// <summary>Reads the description of a new match from a request. The only player so far is the sender.</summary>
    private MatchRecord ReadMatch(SocialCall call)
    {
        var match = new MatchRecord
        {
            MatchId = Guid.NewGuid().ToString(),
            Status = MatchRecord.Init,
            Format = call.Body.Text("Format") is { Length: > 0 } format ? format : DefaultFormat,
            Difficulty = ReadMeta(call, "Difficulty"),
            GameMeta = ReadMeta(call, "GameMeta"),
            Stakes = Math.Max(call.Body.Int("Stakes"), 0),
            Players = { call.PlayerId },
            CreatedBy = call.PlayerId,
            ActivePlayer = call.PlayerId,
            CreatedOn = call.Now,
            LastMoveOn = call.Now,
        };
        if (!settings.MatchFormats.TryGetValue(match.Format, out var rules))
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        match.WinningScore = rules.WinningScore;
        ReadReminders(call, match);
        return match;
    }

    /// <summary>
    /// Adopts the game's texts for reminders of the next turn. If there are none, the old texts are kept, unless the times have changed. The times
    /// are defined by the match format, so that no game can turn off the opponent's reminders. Reminders that would already be due are skipped.
    /// </summary>
    private void ReadReminders(SocialCall call, MatchRecord match)
    {
        int[] delays = settings.FormatOf(match).ExpiryNotifications ?? [];
        var worded = call.Body.Parts("ExpiryMessages").Take(MaxReminders).Where(reminder => delays.Contains(reminder.Int("Delay"))).ToList();
        if (worded.Count > 0 || !match.Reminders.Select(reminder => reminder.Delay).SequenceEqual(delays))
        {
            match.Reminders.Clear();
            match.Reminders.Add(delays.Select(delay =>
            {
                var words = worded.Find(reminder => reminder.Int("Delay") == delay);
                return new MatchReminder { Delay = delay, Title = Notifications.Cut(words?.Text("Title") ?? ""), Text = Notifications.Cut(words?.Text("Copy") ?? "") };
            }));
            match.RemindersBy = call.PlayerId;
        }

        match.SentReminders = match.Reminders.Count(reminder => match.WaitsSince + reminder.Delay <= call.Now);
    }

    /// <summary>Reads a text that games exchange through the service.</summary>
    private static string ReadMeta(SocialCall call, string key) =>
        call.Body.Text(key) is { Length: <= MaxMetaLength } text ? text : throw new RefusedException(ErrorCodes.UnreadableRequest);

    private static void SeatBot(MatchRecord match, long bot, bool movesFirst)
    {
        match.Players.Add(bot);
        match.IsBotMatch = true;
        match.TurnCount = movesFirst ? 1 : 0;
    }

    /// <summary>Prefers a bot that the player hasn't met recently and that isn't scheduled to challenge the player.</summary>
    private long ChooseBot(SqliteConnection connection, SocialCall call)
    {
        var met = store.FindSeats(connection, call.PlayerId).SelectMany(match => match.Players)
            .Concat(store.FindPlayer(connection, call.PlayerId).ScheduledBots.Select(scheduled => scheduled.BotId)).ToHashSet();
        long[] strangers = [.. bots.All.Keys.Where(bot => !met.Contains(bot))];
        return Random.Shared.GetItems(strangers.Length > 0 ? strangers : [.. bots.All.Keys], 1)[0];
    }

    /// <summary>Returns the error code that explains why two players can't start a match, or 0 if they can.</summary>
    private int CheckOpponent(SqliteConnection connection, long playerId, long opponent) =>
        !HasRoom(connection, playerId) ? ErrorCodes.TooManyMatches
        : bots.All.ContainsKey(opponent) ? 0
        : opponent == playerId || profiles.Find(connection, opponent) is not { IsDeleted: false } ? ErrorCodes.UnreadableRequest
        : IsBlocked(connection, playerId, opponent) ? ErrorCodes.Blocked
        : HasRoom(connection, opponent, challenger: playerId) && store.CountRunning(connection, playerId, opponent) < settings.MatchLimitPerOpponent ? 0
        : ErrorCodes.TooManyMatches;

    private void RequireRoom(SqliteConnection connection, long playerId)
    {
        if (!HasRoom(connection, playerId))
        {
            throw new RefusedException(ErrorCodes.TooManyMatches);
        }
    }

    /// <summary>
    /// Returns true if a player can have another match. Unanswered challenges are counted separately, so they don't prevent the player from starting
    /// matches. Twice as many are allowed from players whom the player knows, and any number from players whom the player follows.
    /// </summary>
    private bool HasRoom(SqliteConnection connection, long playerId, long challenger = 0)
    {
        int limit = store.FindPlayer(connection, playerId).MatchLimit is > 0 and var own ? own : settings.MatchLimit;
        var (wanted, unanswered) = store.CountRunning(connection, playerId);
        return wanted < limit && (challenger == 0 || unanswered < limit || (unanswered < 2 * limit && people.Know(connection, playerId, challenger))
            || follows.FindFollowed(connection, playerId).Contains(challenger));
    }

    private JsonObject Open(SqliteConnection connection, MatchRecord match, SocialCall call)
    {
        foreach (long player in match.Players.Where(player => !bots.All.ContainsKey(player)))
        {
            store.Seat(connection, match.MatchId, player);
        }

        keeper.Rate(connection, match);
        Save(connection, match, call);
        store.LeaveOldest(connection, call.PlayerId);
        return Answer(match, call);
    }
}
