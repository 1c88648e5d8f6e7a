using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the progress of the current turn chest, or the time until new chests are available. A tap opens an explanation.</summary>
public sealed class TurnProgressChestView : Component
{
    private const float PulseScale = 1.3f;

    /// <summary>The type of the chest, or "timer".</summary>
    public StateSwitch ChestIconSwitch = null!;
    public TextLabel ProgressText = null!;
    public Panel ProgressSlider = null!;

    /// <summary>True if all chests of today have been opened.</summary>
    public bool IsShowingTimer => ChestIconSwitch.State == "timer";

    /// <summary>Updates the view. Hides it if the feature is locked.</summary>
    public void Render()
    {
        SceneObject.SetActive(TurnProgressChestManager.IsFeatureUnlocked);
        if (!SceneObject.ActiveSelf)
        {
            return;
        }

        var now = GameTime.NowLocal;
        if (TurnProgressChestManager.IsStateCapped(GameState.Player, now))
        {
            ChestIconSwitch.State = "timer";
            ProgressSlider.Fill = 0;
            // Updates itself at midnight, when new chests are available.
            Countdown.Begin(ProgressText, GameTime.ToUtc(now.Date.AddDays(1)), Render);
            return;
        }

        var (chest, progress, threshold) = TurnProgressChestManager.GetCurrentChest(GameState.Player, now);
        ChestIconSwitch.State = chest.ChestType;
        ProgressSlider.Fill = (float)progress / threshold;
        ProgressText.Text = Format(progress, threshold);
    }

    /// <summary>Enlarges the chest for a moment, and fills it with the points of the last turn.</summary>
    public async Task AnimateTurnProgress()
    {
        var state = GameState.Player.TurnProgressChestState!;
        Transform.ScaleTo(PulseScale, 0.2f).Ease(Ease.OutBack);
        await GameApp.Current.Waits.Seconds(0.2);
        if (IsDestroyed)
        {
            return;
        }

        int progress = Math.Min(state.CurrentProgress, state.CurrentThreshold);
        ProgressText.Text = Format(progress, state.CurrentThreshold);
        ProgressSlider.FillTo((float)progress / state.CurrentThreshold, 0.5f).Ease(Ease.OutExpo);
        await GameApp.Current.Waits.Seconds(0.5);
        await (this.Live()?.Transform.ScaleTo(1, 0.2f).Ease(Ease.InBack).Ended ?? Task.CompletedTask);
    }

    private static string Format(int progress, int threshold) => $"{StringUtils.FormatNumber(progress)}/{StringUtils.FormatNumber(threshold)}";

    private Task OnTapped() => ChestHelpDialog.Display();
}
