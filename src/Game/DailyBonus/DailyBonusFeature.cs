/*
 * Names the templates that gate the daily bonuses, and leaves scheduling their notifications to
 * the player's DailyBonusManager.
 */
namespace Studio.Game;

/// <summary>The daily cards and gifts.</summary>
public sealed class DailyBonusFeature : GameFeature
{
    public override int[] Gates => [KnownETs.DailyBonusCards, KnownETs.DailyBonusRvLadder];

    public override void ScheduleLocalNotifications() => GameState.Player.DailyBonusManager.ScheduleDailyBonusNotifications(GameTime.Now);
}
