namespace Studio.Game;

/// <summary>
/// The wheel after a won match. After it was shown, it has a cooldown of some hours, whether or not it was spun. It also shares a minimum interval
/// with the wheel that is offered elsewhere.
/// </summary>
public sealed class GameFinishedPrizeWheelDialog : PrizeWheelDialog
{
    private const string Timer = "game_finished_last_spun";
    private static readonly TimeSpan _firstHours = TimeSpan.FromHours(12);
    private static readonly TimeSpan _rest = TimeSpan.FromHours(4);

    public static bool ShouldShow =>
        GameState.Player.GetExperimentVariant(ExperimentNames.GameFinishedRoulette, 0) > 0
        && ServiceLocator.Ads.IsRewardedVideoAvailable()
        && AdTuningComponent.ShouldShow(KnownETs.FeaturePrizeWheel).ShouldShow
        && GameTime.Now - (GameState.Player.InstallDate?.ToDateTime() ?? default) >= _firstHours
        && !(GameState.Player.TryGetTimerDateTime(Timer, out var last) && GameTime.Now - last < _rest);

    /// <summary>Returns true if it was spun.</summary>
    public static Task<bool> DisplayGameFinished() => new PrizeWheelDialogParams
    {
        AssetName = "UI/PrizeWheels/" + nameof(GameFinishedPrizeWheelDialog),
        PrizeWheelEtid = KnownETs.PrizeWheelGameFinished,
    }.Open();

    protected override PlayerCommand[] GetRest() => [SetTimerCommand.Create(Timer)];

    /// <summary>Starts the cooldown if the wheel wasn't spun, so that it isn't offered again after the next match.</summary>
    protected override void BeforeClose()
    {
        base.BeforeClose();
        if (!DidSpin)
        {
            SetTimerCommand.Create(Timer).Enqueue().WrapErrors();
        }
    }
}
