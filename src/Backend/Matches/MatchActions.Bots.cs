/*
 * Schedules and starts matches against bots, and adds chat messages to matches. A bot match takes
 * two calls: ScheduleBotMatch stores an entry with a bot and a due time in the player's record,
 * and ActivateBotMatch takes that entry out by its id and opens the match with its bot. Each
 * action returns a SocialDeed whose delegate loads the stored state, changes it and saves it. A
 * bot's pending chat text is kept in the match by ReadBotChat until PostMessage posts as the bot
 * and clears it.
 */
namespace Studio.Backend;

/// <summary>Challenges by bots, and the messages of a match.</summary>
internal sealed partial class MatchActions
{
    private const int MaxMessages = 100;

    /// <summary>The maximum total length of a match's messages, which are part of both players' match lists.</summary>
    private const int MaxTalk = 10_000;
    private const int EarlierBots = 20;
    private const int MaxDelay = 400 * 86_400;

    private SocialDeed ScheduleBotMatch(SocialCall call)
    {
        // A negative delay is allowed and gives a due time in the past. The limit of 400 days is
        // 34,560,000 seconds, which still fits an int.
        int delay = Math.Clamp(call.Body.Int("SecondDelay"), -MaxDelay, MaxDelay);
        long wanted = call.Body.Number("RequiredBotId");
        return SocialDeed.Change(connection =>
        {
            var player = store.FindPlayer(connection, call.PlayerId);
            if (player.ScheduledBots.Count >= settings.MatchLimit)
            {
                return SocialDeed.Refuse(ErrorCodes.TooManyMatches, WithMyState(connection, call, []));
            }

            // An unknown bot id isn't refused: ChooseBot picks another one instead. The due time
            // is never below 0.
            player.ScheduledBots.Add(new ScheduledBot
            {
                Id = Guid.NewGuid().ToString(),
                BotId = bots.All.ContainsKey(wanted) ? wanted : ChooseBot(connection, call),
                FiresOn = Math.Max(call.Now + delay, 0),
            });
            store.SavePlayer(connection, call.PlayerId, player);
            return WithMyState(connection, call, []);
        });
    }

    /// <summary>Starts the match of a scheduled bot, which has already played its first turn.</summary>
    private SocialDeed ActivateBotMatch(SocialCall call)
    {
        var wanted = ReadMatch(call);
        wanted.Queue = ReadMeta(call, "QueueName");
        wanted.Source = "bot";
        string greeting = call.Body.Text("BotGreeting");
        return SocialDeed.Change(connection =>
        {
            var player = store.FindPlayer(connection, call.PlayerId);
            if (player.ScheduledBots.FirstOrDefault(bot => bot.Id == call.Body.Text("PendingBotMatchId")) is not { } scheduled)
            {
                return SocialDeed.Refuse(ErrorCodes.WrongMatch, WithMyState(connection, call, []));
            }

            // With the entry gone from the list, another activation with the same id finds nothing
            // and is refused as a wrong match.
            player.ScheduledBots.Remove(scheduled);
            player.EarlierBots.Insert(0, scheduled);
            while (player.EarlierBots.Count > EarlierBots)
            {
                // New entries go to the front, so with 21 of them, index 20 holds the one that was
                // activated longest ago.
                player.EarlierBots.RemoveAt(EarlierBots);
            }

            store.SavePlayer(connection, call.PlayerId, player);
            SeatBot(wanted, scheduled.BotId, movesFirst: true);
            // An empty or overlong greeting is left out and the match still starts, whereas
            // PostMessage refuses such a text.
            if (greeting.Length is > 0 and <= ChatLimits.TextLength)
            {
                wanted.Messages.Add(new MatchMessage { SentBy = scheduled.BotId, SentOn = call.Now, Text = greeting });
            }

            return WithMyState(connection, call, Open(connection, wanted, call));
        });
    }

    /// <summary>Adds a message of the player, or of the player's own bot, to a match.</summary>
    private SocialDeed PostMessage(SocialCall call)
    {
        string text = call.Body.Text("MessageContents").Trim();
        if (text.Length is 0 or > ChatLimits.TextLength)
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        text = words.Censor(text);
        return SocialDeed.Change(connection =>
        {
            var match = RequireMatch(connection, call);
            // In a match between people the flag has no effect, and the message counts as the
            // player's own.
            bool isBot = call.Body.Flag("PostASBot") && match.IsBotMatch;
            long opponent = match.OpponentOf(call.PlayerId);
            long speaker = isBot ? opponent : call.PlayerId;
            // The limit applies to each speaker separately, so messages posted for the bot don't
            // use up the player's share.
            if (match.Messages.Count(message => message.SentBy == speaker && call.IsRecent(message.SentOn, ChatLimits.SecondsPerMinute)) >= ChatLimits.MessagesPerMinute)
            {
                return SocialDeed.Refuse(ErrorCodes.UnreadableRequest, Answer(match, call));
            }

            match.Messages.Add(new MatchMessage { SentBy = speaker, SentOn = call.Now, Text = text });
            // Either limit removes the oldest messages first. If 9,950 signs are stored and 80 are
            // added, the sum of 10,030 is too high, and messages are dropped until at most 10,000
            // signs remain. An empty list meets both limits, so the loop ends.
            while (match.Messages.Count > MaxMessages || match.Messages.Sum(message => message.Text.Length) > MaxTalk)
            {
                match.Messages.RemoveAt(0);
            }

            if (isBot)
            {
                match.BotChatText = "";
                match.BotChatOn = 0;
            }

            Save(connection, match, call);
            if (!match.IsBotMatch && opponent > 0 && !IsBlocked(connection, call.PlayerId, opponent))
            {
                call.Afterwards(() => notifications.Send(new("chat", opponent, call.PlayerId, MatchId: match.MatchId)));
            }

            return Answer(match, call);
        }) with
        {
            Again = connection => AnswerAgain(connection, call),
        };
    }

    private static void ReadBotChat(SocialCall call, MatchRecord match)
    {
        // An empty or overlong text leaves an earlier pending one in place. A negative delay
        // counts as 0.
        if (match.IsBotMatch && call.Body.Text("BotChatMessagePendingText") is { Length: > 0 and <= ChatLimits.TextLength } text)
        {
            match.BotChatText = text;
            match.BotChatOn = call.Now + Math.Clamp(call.Body.Int("BotChatMessageSendDelay"), 0, MaxBotDelay);
        }
    }
}
