/*
 * Packs developer changes to the player record into one command with an action type and generic
 * text and number fields. The factories fill these fields, either directly or through
 * DeveloperAction, which puts the action's name in StringArgument. Wrap then places the command in
 * a PlayerCommand, and ExecuteCommand hands it to the admin manager. What a field means depends on
 * the action, so a factory and the handling of its action must agree on the argument order.
 */
using static Studio.Game.AdminActionType;

namespace Studio.Game;

/// <summary>The command with which developers change the player record.</summary>
public sealed partial class AdminCommand : IPlayerCommand
{
    public static PlayerCommand Create(AdminActionType actionType) => Wrap(new() { ActionType = actionType });

    /// <summary>
    /// The item goes first and the amount second: ResourceGrant(7, 50) sends IntArgument 7 and
    /// IntArgument2 50.
    /// </summary>
    public static PlayerCommand ResourceGrant(int etid, int increment) =>
        Wrap(new() { ActionType = GrantResource, IntArgument = etid, IntArgument2 = increment });

    /// <summary>
    /// The enum value is qualified because, inside this class, the plain name TestCounter means
    /// this method and hides the static import.
    /// </summary>
    public static PlayerCommand TestCounter(string counterName, int increment) =>
        Wrap(new() { ActionType = AdminActionType.TestCounter, StringArgument = counterName, IntArgument = increment });

    /// <summary>
    /// Fills the same fields as TestCounter, so only the action type tells a new value from an
    /// increment.
    /// </summary>
    public static PlayerCommand SetCounter(string counterName, int newValue) =>
        Wrap(new() { ActionType = AdminActionType.SetCounter, StringArgument = counterName, IntArgument = newValue });

    /// <summary>Creates a command for a named action.</summary>
    public static PlayerCommand DeveloperAction(string name, int argument = 0, int argument2 = 0, string text = "") => Wrap(new()
    {
        ActionType = DevAction,
        StringArgument = name,
        IntArgument = argument,
        IntArgument2 = argument2,
        StringArgument2 = text,
    });

    public static PlayerCommand ResetDailyBonus() => DeveloperAction("ResetDailyBonus");

    /// <summary>
    /// The name that is sent differs from the method's name, so look for the string when tracing
    /// this action.
    /// </summary>
    public static PlayerCommand SetDailyPuzzleScore(int dailyLevelId, int scoreCount) =>
        DeveloperAction("DailyPuzzleScore", dailyLevelId, scoreCount);

    /// <summary>Completes a word level, as its board would do.</summary>
    public static PlayerCommand CompleteWordLevel(int levelEtid) => DeveloperAction("CompleteWordLevel", levelEtid);

    public static PlayerCommand AdvanceDailyPuzzle(int days) => DeveloperAction("AdvanceDailyPuzzle", days);

    public static PlayerCommand ToggleLetterCheat() => DeveloperAction("ToggleLetterCheat");

    public static PlayerCommand ZeroCoins() => DeveloperAction("ZeroCoins");

    public static PlayerCommand SetResource(int etid, int amount) => DeveloperAction("SetResource", etid, amount);

    public static PlayerCommand SkipFtue() => DeveloperAction("SkipFtue");

    /// <summary>
    /// The text is passed by name, which leaves both numbers at 0.
    /// </summary>
    public static PlayerCommand SendPushNotificationToSelf(string text) => DeveloperAction("PushNotifToSelf", text: text);

    public static PlayerCommand SendBulkPushNotificationsToSelf() => DeveloperAction("PushBulkNotifToSelf");

    public static PlayerCommand LoadTestImages() => DeveloperAction("LoadTestImages");

    public static PlayerCommand DuelJourneyBoss() => DeveloperAction("DuelJourneyBoss");

    public static PlayerCommand ClearLeagueSeasonRewards(int season) => DeveloperAction("ClearLeagueSeasonRewards", season);

    /// <summary>Adjusts the player record after the time tool has moved back by the given time.</summary>
    public static PlayerCommand FollowTimeBack(TimeSpan by) => DeveloperAction("FollowTimeBack", (int)by.TotalSeconds);

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        ServiceLocator.Admin.ProcessAdminCommand(player, this, containingCommand, containingBatch, context);

    /// <summary>
    /// Every factory ends here, directly or through DeveloperAction, so the Admin field is set in a
    /// single place.
    /// </summary>
    private static PlayerCommand Wrap(AdminCommand command) => new() { Admin = command };
}
