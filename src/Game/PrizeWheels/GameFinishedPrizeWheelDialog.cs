namespace Studio.Game;

/// <summary>
/// The wheel after a won match. Its cooldown of some hours starts whether or not it was spun, and also applies to the wheel offered elsewhere.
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

    /// <summary>Starts the cooldown, so that the wheel isn't offered again after the next match.</summary>
    protected override void BeforeClose()
    {
        base.BeforeClose();
        if (!DidSpin)
        {
            SetTimerCommand.Create(Timer).Enqueue().WrapErrors();
        }
    }
}
