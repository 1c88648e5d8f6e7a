/*
 * Holds the values for the statsId and statsAdditional of a scheduled notification. They travel in
 * the notification's data, and NotificationClicked reads them back and counts them when the player
 * opens it.
 */
namespace Studio.Game;

/// <summary>The names under which the statistics count opened notifications.</summary>
public sealed partial class LocalNotifManager
{
    /// <summary>
    /// PendingNotification.IsChallenge compares against this id, and it is also the Kind of
    /// challenges. It is therefore part of the key that remembers their last turn.
    /// </summary>
    public const string StatsBot = "bot";
    public const string StatsLeagues = "leagues";
    public const string StatsDailyAchievements = "daily_achievement";
    public const string StatsSeasonalAchievements = "seasonal_achievement";
    public const string StatsSolo = "solo";
    public const string StatsDuelJourney = "duel_journey";
    public const string StatsSoloJourney = "solo_journey";
    public const string StatsCollection = "collection";
    public const string StatsInfinitePrizeWheel = "infinite_prize_wheel";
    public const string StatsThemePuzzle = "theme_puzzle";
    public const string StatsLetrix = "letrix";
    public const string StatsBotFriendListAdd = "bot_friend_list_add";
    public const string StatsDailyLoginCalendar = "daily_login_calendar";
    public const string StatsRewardPass = "reward_pass";
    public const string StatsShopPremiumTile = "shop_premium_tile";
    public const string StatsWelcomeBackPack = "welcome_back_pack";
    public const string StatsChat = "chat";
    public const string StatsInvite = "invite";
    public const string StatsTemple = "temple";
    public const string StatsPiggyBank = "piggy_bank";
    /// <summary>
    /// As the additional value, this takes a bot notification out of the challenges: "bot" with
    /// "ending" isn't one, "bot" with "new" is.
    /// </summary>
    public const string StatsEnding = "ending";
    public const string StatsEnded = "ended";
    public const string StatsNew = "new";
    public const string StatsNewChallenge = "new_challenge";
}
