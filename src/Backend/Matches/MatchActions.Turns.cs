using Google.Protobuf;

namespace Studio.Backend;

/// <summary>How matches continue and end.</summary>
internal sealed partial class MatchActions
{
    private const int MaxBotDelay = 86_400;

    /// <summary>
    /// More than the record of the longest match that anyone would play. The limit matters because match lists contain many records.
    /// </summary>
    private const int MaxRecordBytes = 100_000;

    private SocialDeed PassTurn(SocialCall call)
    {
        var botTurn = ReadBotTurn(call);
        return StoreTurn(call, (match, record) =>
        {
            if (match.IsBotMatch && record.LastPlayer == call.PlayerId)
            {
                // If the game hasn't sent a turn for the bot, it is the player's turn again.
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
    /// Returns whether the match is over. In matches between people, this depends on the match's own goal, whatever a game says. Returns null if the
    /// game decides: in matches with bots, and in those that were created without a goal. A player without an opponent can't win yet.
    /// </summary>
    private static bool? IsOver(MatchRecord match, PlayedRecord record) =>
        match.IsBotMatch || match.WinningScore == 0 ? null : record.IsOver(match.WinningScore);

    /// <summary>
    /// Stores a new turn. If a game repeats a turn because it got no response, the time of the turn has changed, and the response is a success. The
    /// same applies if the match is already over, since the player would otherwise be asked to try again forever.
    /// </summary>
    /// <param name="finish">Reads what the request says about the time after the turn. Returns true if the match is over.</param>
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

    /// <summary>Not checked for developers, who can win with a tap, or for matches with bots, which affect nobody else.</summary>
    private bool IsCounted(MatchRecord match, PlayedRecord record) => match.IsBotMatch || developers.AreGranted || record.IsCounted;

    /// <summary>Replaces the match's record with another one that contains the same turns.</summary>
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

    /// <summary>Gives the active player more time, up to twice the normal time.</summary>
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

    /// <summary>Stores that the player has paid the stake. If the match is already over, this is refused, and the game refunds the stake.</summary>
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
