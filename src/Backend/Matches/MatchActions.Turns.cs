using Google.Protobuf;

namespace Studio.Backend;

/// <summary>How matches go on and end.</summary>
internal sealed partial class MatchActions
{
    private const int MaxBotDelay = 86_400;

    /// <summary>More than the longest match that anybody has the patience for. Lists have many of them.</summary>
    private const int MaxRecordBytes = 100_000;

    private SocialDeed PassTurn(SocialCall call)
    {
        var botTurn = ReadBotTurn(call);
        return StoreTurn(call, (match, record) =>
        {
            if (match.IsBotMatch && record.LastPlayer == call.PlayerId)
            {
                // A bot that has prepared nothing leaves the turn to the player.
                match.BotTurn = botTurn is not null && botTurn.Turns.Length > record.Turns.Length && PlayedRecord.Contains(botTurn.Turns.Span, record.Turns) ? botTurn : null;
                match.BotState = match.BotTurn is null ? default : call.Body.QuotedText("BotTurnData");
                match.ActivePlayer = match.BotTurn is null ? call.PlayerId : match.ActivePlayer;
            }

            return IsOver(match, record) ?? false;
        });
    }

    private SocialDeed CompleteMatch(SocialCall call)
    {
        string description = ReadMeta(call, "CompleteDescription");
        return StoreTurn(call, (match, record) =>
        {
            bool isOver = IsOver(match, record) ?? match.Players.Count > 1;
            match.EndDescription = isOver ? description : "";
            return isOver;
        });
    }

    /// <summary>
    /// Between people the match's own goal decides, whatever a game says. Null where the game knows best: in matches with its bots, and in
    /// those that began without a goal. A player who is still alone at the table can't win yet.
    /// </summary>
    private static bool? IsOver(MatchRecord match, PlayedRecord record) =>
        match.IsBotMatch || match.WinningScore == 0 ? null : record.IsOver(match.WinningScore);

    /// <summary>
    /// Stores one more turn. A game that does not know that its turn was stored sends it again, with a new time, and hears that all is
    /// well; so does one whose match has ended, or its player would be asked to try again for ever.
    /// </summary>
    /// <param name="finish">Adds what the request says of the time after the turn, and tells whether it was the last one.</param>
    private SocialDeed StoreTurn(SocialCall call, Func<MatchRecord, PlayedRecord, bool> finish)
    {
        var (quoted, record) = ReadRecord(call);
        var (description, meta) = (ReadMeta(call, "TurnDescription"), ReadMeta(call, "TurnMeta"));
        return SocialDeed.RepeatableChange(connection =>
        {
            var match = RequireMatch(connection, call);
            if (match.IsEnded || (record is { TurnCount: > 0 } && PlayedRecord.Contains(match.Turns.Span, record.Turns)))
            {
                return WithMyState(connection, call, Answer(match, call));
            }

            if (record is null || record.MatchId != match.MatchId)
            {
                return SocialDeed.Refuse(record is null ? ErrorCodes.TurnNotStored : ErrorCodes.WrongMatch, Answer(match, call));
            }

            bool isBotTurn = match.IsBotMatch && record.LastPlayer == match.OpponentOf(call.PlayerId);
            if (!record.Suits(match) || !IsCounted(match, record) || !record.Continues(match.Turns.Span) || (record.LastPlayer != call.PlayerId && !isBotTurn))
            {
                return SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
            }

            if (match.ActivePlayer != record.LastPlayer)
            {
                return call.Body.Flag("NotYourTurnIsSuccess") ? Answer(match, call) : SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
            }

            if (!match.IsBotMatch && !developers.AreGranted && !greatTurns.Take(connection, call.PlayerId, record.LastScore))
            {
                return SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
            }

            if (match.GuestOf.Length > 0 && call.PlayerId == match.CreatedBy)
            {
                _guests.GiveBack(new Home(match.GuestOf, match.GuestOfNetwork));
                match.GuestOf = match.GuestOfNetwork = "";
            }

            match.State = match.IsBotMatch ? quoted : record.Write();
            match.Turns = ByteString.CopyFrom(record.Turns);
            match.TurnCount = record.TurnCount;
            match.TurnDescription = description;
            match.TurnMeta = meta;
            match.LastBotMoveOn = isBotTurn ? call.Now : match.LastBotMoveOn;
            match.BotTurn = null;
            match.BotState = default;
            match.ExtraSeconds = 0;
            match.ActivePlayer = match.OpponentOf(record.LastPlayer);
            match.Touch(call.Now);
            ReadReminders(call, match);
            ReadBotChat(call, match);
            if (record.TurnCount > 2)
            {
                newcomers.NotePlay(connection, call.PlayerId);
            }

            bool isLast = finish(match, record);
            if (isLast)
            {
                keeper.End(connection, match, record.LastPlayer, record.Leader, call.Now);
                records.Remove(match.MatchId);
            }
            else
            {
                records.Keep(record);
            }

            Save(connection, match, call);
            if (!match.IsBotMatch && match.OpponentOf(call.PlayerId) is > 0 and var opponent)
            {
                string kind = isLast ? MatchKeeper.EndKind(record.Leader, opponent)
                    : match.IsUnanswered(opponent) && !pushes.IsOnline(opponent) ? ChallengeKind(match) : "turn";
                var notice = new Notice(
                    kind, opponent, call.PlayerId, call.PlayerId,
                    call.Body.Text("PushNotifTitle"), call.Body.Text("PushNotifText"), match.MatchId);
                call.Afterwards(() => notifications.Send(notice));
            }

            return isLast ? WithMyState(connection, call, Answer(match, call)) : Answer(match, call);
        });
    }

    /// <summary>Developers can win with a tap, and matches with bots are between a player and their own game.</summary>
    private bool IsCounted(MatchRecord match, PlayedRecord record) => match.IsBotMatch || developers.AreGranted || record.IsCounted;

    /// <summary>Takes a record over that tells the same turns in another way.</summary>
    private SocialDeed UpdateMatchState(SocialCall call)
    {
        var (quoted, record) = ReadRecord(call);
        return SocialDeed.RepeatableChange(connection =>
        {
            var match = RequireMatch(connection, call);
            if (match.IsEnded || record?.Suits(match) != true || record.MatchId != match.MatchId || !match.Turns.Span.SequenceEqual(record.Turns))
            {
                return SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
            }

            match.State = match.IsBotMatch ? quoted : record.Write();
            match.Show(call.Now);
            ReadReminders(call, match);
            Save(connection, match, call);
            return Answer(match, call);
        });
    }

    private SocialDeed ConcedeMatch(SocialCall call) => SocialDeed.RepeatableChange(connection =>
    {
        var match = RequireMatch(connection, call);
        if (!match.IsEnded)
        {
            match.WasConceded = true;
            match.ConcededBy = call.PlayerId;
            long opponent = match.OpponentOf(call.PlayerId);
            bool wasStarted = match.Status != MatchRecord.Init;
            keeper.End(connection, match, call.PlayerId, opponent, call.Now);
            Save(connection, match, call);
            if (match.WasCalledOff && opponent > 0)
            {
                call.Afterwards(() => keeper.TellOfCancel(match, call.PlayerId));
            }
            else if (wasStarted && opponent > 0)
            {
                call.Afterwards(() => notifications.Send(
                    new("conceded", opponent, call.PlayerId, call.PlayerId, call.Body.Text("PushNotifTitle"), call.Body.Text("PushNotifText"), match.MatchId)));
            }
        }

        return WithMyState(connection, call, Answer(match, call));
    });

    /// <summary>Gives whoever must move more time, but never more than once as much again.</summary>
    private SocialDeed ExtendMatch(SocialCall call) => SocialDeed.Change(connection =>
    {
        var match = RequireMatch(connection, call);
        if (match.IsEnded)
        {
            return SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
        }

        match.ExtraSeconds = (int)Math.Min((long)match.ExtraSeconds + Math.Max(call.Body.Int("ExtendBy"), 0), settings.FormatOf(match).ExpirySeconds);
        ReadReminders(call, match);
        Save(connection, match, call);
        return Answer(match, call);
    }) with
    {
        Again = connection => AnswerAgain(connection, call),
    };

    /// <summary>Notes that the player has paid what the match is played for. After the end it is too late: the game gives it back.</summary>
    private SocialDeed DepositStakes(SocialCall call) => SocialDeed.RepeatableChange(connection =>
    {
        var match = RequireMatch(connection, call);
        if (!match.Deposits.ContainsKey(call.PlayerId))
        {
            if (match.IsEnded || match.Stakes <= 0 || call.Body.Number("StakeDepositAmount") != match.Stakes)
            {
                return SocialDeed.Refuse(ErrorCodes.UnreadableRequest, Answer(match, call));
            }

            match.Deposits[call.PlayerId] = match.Stakes;
            Save(connection, match, call);
        }

        return Answer(match, call);
    });

    private (byte[] Quoted, PlayedRecord? Record) ReadRecord(SocialCall call)
    {
        byte[] quoted = call.Body.QuotedText("SerializedGameState");
        return (quoted, ReadRecord(call, quoted, isQuotedTwice: true));
    }

    private PlayedRecord? ReadRecord(SocialCall call, byte[] quoted, bool isQuotedTwice) =>
        quoted.Length <= MaxRecordBytes ? records.Read(call.Body.Text("MatchId"), quoted, isQuotedTwice) : null;

    private BotTurn? ReadBotTurn(SocialCall call) => ReadRecord(call, call.Body.QuotedText("BotTurnData"), isQuotedTwice: false) is { } record
        ? new()
        {
            Turns = ByteString.CopyFrom(record.Turns),
            ActsOn = call.Now + Math.Clamp(call.Body.Int("BotTurnDelay"), 0, MaxBotDelay),
            Description = ReadMeta(call, "BotNewMoveDescription"),
            NotificationTitle = Notifications.Cut(call.Body.Text("BotNextMovePNTitle")),
            NotificationText = Notifications.Cut(call.Body.Text("BotNextMovePNBody")),
            IsLast = call.Body.Flag("BotNextMoveCompleted"),
            EndDescription = ReadMeta(call, "BotMatchCompletedText"),
            Winner = record.Leader,
        }
        : null;
}
