/*
 * Plans the local notifications that bring a player back to bot matches. Each match waiting for a
 * bot can yield one for the move and one for a chat message. Invitations then come from one of two
 * sources: the player's own challengers if there are local bots, otherwise the matches scheduled
 * at the service. Everything ends in Plan, which drops what would appear too soon.
 */
namespace Studio.Game;

// Notifications about bots for players who are away.
public sealed partial class GameMatchManager
{
    /// <summary>
    /// Must stay sorted from longest to shortest: the search takes the first entry that fits, and
    /// the last one is the lower limit for a match to be considered.
    /// </summary>
    private static readonly (int Seconds, string Key)[] _lastCalls = [(3600, "_60mins"), (1800, "_30mins"), (900, "_15mins"), (300, "_5mins")];

    public void ScheduleBotMatchNotifications(DateTime utcNow)
    {
        foreach (var match in AllMatches.Values.Where(match => match is { IsBotMatch: true, Status: Match.MatchStatus_InProgress }
            && match.ActivePlayer != GameState.Player.Id))
        {
            if (match.PendingTurn is { } turn)
            {
                PlanMove(match, turn);
                // The pending chat text only decides whether to notify; the notification itself
                // has a general text with the bot's name in its title.
                if (turn is { BotMatchChatSendTime: >= 1, BotChatMessagePendingText.Length: > 0 } && match.OpponentProfile is { } bot)
                {
                    Plan(
                        DateTimeExtensions.FromUnixTime(turn.BotMatchChatSendTime), Loc.alize("pn_chat_message_body"),
                        Loc.alize("pn_chat_message_title", "screenName", bot.ScreenNameWithoutSuffix));
                }
            }
        }

        if (HasLocalBots)
        {
            PlanChallengers();
            return;
        }

        foreach (var scheduled in Service.Me?.ScheduledBotMatches ?? [])
        {
            var time = DateTimeExtensions.FromUnixTime(scheduled.FiresOn);
            // Invitations need a name, so a bot whose profile isn't cached is left out.
            if (time >= utcNow.AddSeconds(1) && FindName(scheduled.OpponentId) is { } name)
            {
                Plan(time, Loc.alize("bot_invite_body"), Loc.alize("bot_invite_title", "screenName", name), canWait: true);
            }
        }
    }

    /// <summary>Turns are submitted without notification texts for the bot's answer, so default texts are used.</summary>
    private static void PlanMove(Match match, MatchPendingBotTurn turn)
    {
        string title = turn.BotNextMovePNTitle.Length > 0 ? turn.BotNextMovePNTitle : Loc.alize("expiry_title_match_reminder");
        // Falls back in two steps: a text with the opponent's name, then a general one if the name
        // is unknown.
        string body = turn.BotNextMovePNBody.Length > 0 ? turn.BotNextMovePNBody
            : FindName(match.OpponentId) is { } name ? Loc.alize("bot_match_expiring_60mins_body", "name", name) : Loc.alize("expiry_generic");
        Plan(DateTimeExtensions.FromUnixTime(turn.HappensOn), body, title);
    }

    private static void PlanChallengers()
    {
        // Activated challengers are skipped because their timestamp is an expiry, not an arrival.
        foreach (var challenger in GameState.Player.BotMatchChallengers.Where(challenger => challenger.IsScheduled && challenger.Timestamp is not null))
        {
            string body = FindName(challenger.BotId) is { } name ? Loc.alize("bot_challenger_body_name", "name", name) : Loc.alize("bot_challenger_body");
            Plan(challenger.Timestamp.ToDateTime(), body, Loc.alize("bot_challenger_title"), canWait: true);
        }

        PlanLastCall();
    }

    /// <summary>Schedules a single last call, for the match that expires first.</summary>
    private static void PlanLastCall()
    {
        // DefaultIfEmpty yields a null name if no match qualifies; MinBy would throw on an empty
        // sequence of tuples. Matches with 300 seconds or less left are excluded, so a remaining
        // match fits at least one entry of the table.
        var (left, name) = GameState.Player.LocalMatches.Values
            .Where(match => match.LocalMatchType == LocalMatchType.Bot && match.Status != Match.MatchStatus_Complete && match.CanBeExpired())
            .Select(match => (Left: match.SecondsTillExpires(), Name: FindName(match.OpponentId)))
            .Where(match => match.Left > _lastCalls[^1].Seconds && match.Name is not null).DefaultIfEmpty().MinBy(match => match.Left);
        if (name is not null)
        {
            var (seconds, time) = Array.Find(_lastCalls, call => left > call.Seconds);
            string key = "bot_match_expiring" + time;
            Plan(GameTime.Now.AddSeconds(seconds), Loc.alize(key + "_body", "name", name), Loc.alize(key + "_title"), canWait: left > Day, isLastCall: true);
        }
    }

    /// <summary>
    /// Reads only the cache and returns null for a profile that isn't there. ScheduleChallengers
    /// and ScheduleAndActivateBotGames request the profiles of upcoming bots for this reason.
    /// </summary>
    private static string? FindName(long playerId) => ServiceLocator.Social.Profiles.GetCachedProfile(playerId)?.ScreenNameWithoutSuffix;

    /// <summary>Schedules a notification. Skips those that would be shown while the player is probably still playing.</summary>
    /// <param name="canWait">True for invitations, which can wait until the morning. Answers to a turn and expiring matches can't.</param>
    /// <param name="isLastCall">True if the player is about to lose the match.</param>
    private static void Plan(DateTime time, string body, string title, bool canWait = false, bool isLastCall = false)
    {
        // A time that is too close or already past is skipped silently, so callers needn't check
        // it.
        if (time > GameTime.Now.AddSeconds(LocalNotifManager.MinDelaySeconds))
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(time, body, title, "", LocalNotifManager.StatsBot, isLastCall ? LocalNotifManager.StatsEnding : "", isUrgent: !canWait, isLastCall: isLastCall);
        }
    }
}
