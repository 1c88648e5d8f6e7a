using Studio.Engine;

namespace Studio.Game;

/// <summary>The chest that fills with each turn: how far it is, or when there will be a new one. A tap explains it.</summary>
public sealed class TurnProgressChestView : Component
{
    private const float PulseScale = 1.3f;

    /// <summary>The look of the chest, or "timer".</summary>
    public StateSwitch ChestIconSwitch = null!;
    public TextLabel ProgressText = null!;
    public Panel ProgressSlider = null!;

    /// <summary>All chests of today are open.</summary>
    public bool IsShowingTimer => ChestIconSwitch.State == "timer";

    /// <summary>Shows the chest as it is now, if there is one.</summary>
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
            // Midnight brings new chests, also to who sits and waits for them.
            Countdown.Begin(ProgressText, GameTime.ToUtc(now.Date.AddDays(1)), Render);
            return;
        }

        var (chest, progress, threshold) = TurnProgressChestManager.GetCurrentChest(GameState.Player, now);
        ChestIconSwitch.State = chest.ChestType;
        ProgressSlider.Fill = (float)progress / threshold;
        ProgressText.Text = Format(progress, threshold);
    }

    /// <summary>The points that were just banked go into the chest, which shows itself for that.</summary>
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
