using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows reached achievements one after another, whenever the current screen is calm. It is displayed above everything else and lets touches through.
/// Unlike real dialogs, it doesn't interrupt a match.
/// </summary>
public sealed class AchievementsNotificationDialog : Component
{
    private const float SlideSeconds = 0.35f;
    private const double StaySeconds = 2;
    private const double ReadingSeconds = 1;
    private const double PollSeconds = 0.2;

    public Picture NotifIcon = null!;
    public TextLabel NotifTitle = null!;
    public TextLabel NotifDesc = null!;
    public List<RewardLineItem> RewardItems = [];
    public CanvasGroup NotifContainer = null!;

    public static bool ShouldDisplay() => ServiceLocator.Achievements.GetAchievementNotifications().Count > 0;

    /// <summary>Shows all new notifications. If some are already being shown, the new ones follow automatically.</summary>
    public static async Task Display()
    {
        var ui = ServiceLocator.UI;
        if (ui.SystemCanvas.GetComponentsInChildren<AchievementsNotificationDialog>().Any())
        {
            return;
        }

        if ((await ui.AddRawToSystemCanvas("UI/Achievements/" + nameof(AchievementsNotificationDialog)))?.GetComponent<AchievementsNotificationDialog>() is { } notice)
        {
            await notice.Present();
        }
    }

    private async Task Present()
    {
        float place = NotifContainer.Transform.AnchoredPosition.Y;
        float outside = place + NotifContainer.Transform.Height + 80;
        NotifContainer.Transform.AnchoredPosition = NotifContainer.Transform.AnchoredPosition with { Y = outside };
        while (!IsDestroyed && ServiceLocator.Achievements.GetAchievementNotifications().FirstOrDefault() is { } template)
        {
            if (!HasTurn)
            {
                await App.Waits.Seconds(PollSeconds);
                continue;
            }

            Render(template);
            ServiceLocator.Sound.PlayClip("CashRegister");
            await NotifContainer.Transform.MoveYTo(place, SlideSeconds).Ease(Ease.OutBack).Ended;
            bool isRead = await Stay();
            if (isRead)
            {
                await ServiceLocator.Achievements.AchievementNotificationSeen(template);
            }

            if (!IsDestroyed)
            {
                await NotifContainer.Transform.MoveYTo(outside, SlideSeconds).Ease(Ease.InQuad).Ended;
            }
        }

        this.Live()?.SceneObject.Destroy();
    }

    /// <summary>True if no animations or messages on the current screen need the player's attention.</summary>
    private static bool HasTurn => ServiceLocator.UI.ActiveScreen is { IsCalm: true };

    /// <summary>
    /// Waits while the notification is visible. Returns false if it was interrupted before the player could read it; it is then shown again later.
    /// </summary>
    private async Task<bool> Stay()
    {
        double passed = 0;
        for (; passed < StaySeconds && !IsDestroyed && HasTurn; passed += PollSeconds)
        {
            await App.Waits.Seconds(PollSeconds);
        }

        return passed >= ReadingSeconds;
    }

    private void Render(EntityTemplate template)
    {
        var progress = AchievementsManager.Of(template);
        var presentation = progress.Component.Presentation;
        NotifIcon.SafeSetIcon(presentation.Icon).WrapErrors();
        NotifTitle.Text = progress.Component.AchievementGroupEtid == 0
            ? Loc.alize(presentation.Name)
            : Loc.alize(LocalizationSheet.Achievements, progress.Component.IsDailyTask ? "task_reached" : "goal_reached");
        NotifDesc.Text = progress.Describe(progress.ReachedGoal);
        RewardLineItem.RenderAll(RewardItems, progress.ReachedGoal.Rewards.OfUse(GameState.Player, GameTime.Now));
    }
}
