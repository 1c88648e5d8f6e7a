/*
 * Offers a video-backed prize wheel after a match and paces it with a timer in the player's data.
 */
namespace Studio.Game;

/// <summary>The wheel after a won match. It rests for some hours after each try.</summary>
public sealed class GameFinishedPrizeWheelDialog : PrizeWheelDialog
{
    private const string Timer = "game_finished_last_spun";
    private static readonly TimeSpan _firstHours = TimeSpan.FromHours(12);
    private static readonly TimeSpan _rest = TimeSpan.FromHours(4);

    /// <summary>
    /// A player without an install date counts as installed long ago, and a missing timer as
    /// rested. A try 3 hours ago still blocks the wheel; at exactly 4 hours it may show again.
    /// </summary>
    public static bool ShouldShow =>
        GameState.Player.GetExperimentVariant(ExperimentNames.GameFinishedRoulette, 0) > 0
        && ServiceLocator.Ads.IsRewardedVideoAvailable()
        && GameTime.Now - (GameState.Player.InstallDate?.ToDateTime() ?? default) >= _firstHours
        && !(GameState.Player.TryGetTimerDateTime(Timer, out var last) && GameTime.Now - last < _rest);

    /// <summary>True when it was spun.</summary>
    public static Task<bool> DisplayGameFinished() => new PrizeWheelDialogParams
    {
        AssetName = "UI/PrizeWheels/" + nameof(GameFinishedPrizeWheelDialog),
        PrizeWheelEtid = KnownETs.PrizeWheelGameFinished,
    }.Open();

    protected override PlayerCommand[] GetRest() => [SetTimerCommand.Create(Timer)];

    protected override async Task BeginSpinWheel()
    {
        await base.BeginSpinWheel();
        // A try that ended without a spin starts the same rest, so it can't be repeated at once.
        if (!DidSpin)
        {
            await SetTimerCommand.Create(Timer).Enqueue();
        }
    }
}
