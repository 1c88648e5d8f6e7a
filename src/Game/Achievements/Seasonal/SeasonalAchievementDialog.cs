using Studio.Engine;

namespace Studio.Game;

/// <summary>Announces a season, reminds of it, and tells at any time what it brings and how far the player is.</summary>
public sealed class SeasonalAchievementDialog : BaseDialog<SeasonalAchievementDialogParams>
{
    private const int ReminderVariant = 4;
    internal static readonly TimeSpan BetweenReminders = TimeSpan.FromHours(4);

    public SeasonalAchievementUI Season = null!;
    public Picture Scene = null!;
    public TextLabel IntroText = null!;

    /// <summary>"play" or "claim".</summary>
    public StateSwitch Action = null!;

    /// <summary>The player has not heard of this season yet or, where players are reminded, not for some hours.</summary>
    public static bool ShouldDisplay(SeasonalAchievement season) =>
        GameState.Player.GetFlag(YearFlag(season), 0) != season.Year
        || (GameState.Player.GetExperimentVariant(ExperimentNames.SeasonalAchievements, 0) == ReminderVariant
            && GameState.Player.GetTimeSinceTimer(Timer(season)) >= 0);

    /// <summary>The name is that of a season's reminders.</summary>
    internal static bool IsTimer(Player player, string timer) =>
        timer.LastIndexOf('_') is > 0 and var end && player.GetEntityTemplateByNameThisIsExpensive(timer[..end])?.Components?.SeasonalAchievement is not null;

    public static void Display(SeasonalAchievement season) => ServiceLocator.UI.ShowDialog(
        new SeasonalAchievementDialogParams { Season = season, AssetName = season.SeasonalComponent.StartingDialog.Path });

    protected override void Show()
    {
        var season = Parameters.Season;
        PlayerCommand.EnqueueTogether(
            SetFlagCommand.Create(YearFlag(season), season.Year), SetTimerCommand.Create(Timer(season), GameTime.Now + BetweenReminders)).WrapErrors();
        HeaderText.Text = Loc.alize(season.Progress.Component.Presentation.Name);
        IntroText.Text = Loc.alize(season.SeasonalComponent.IntroCollectLoc);
        UIUtils.SetSprite(Scene, season.SeasonalComponent.LobbyAchievementBackgroundIcon).WrapErrors();
        Season.OnEnded = Close;
        Render();
    }

    private void Render()
    {
        Season.Setup(Parameters.Season);
        Action.State = Parameters.Season.Progress.IsClaimable ? "claim" : "play";
    }

    private static string YearFlag(SeasonalAchievement season) => ET.GetName(season.EntityTemplate) + "_year";

    private static string Timer(SeasonalAchievement season) => $"{ET.GetName(season.EntityTemplate)}_{season.Year}";

    private async Task OnClaimClicked()
    {
        await WhileOpen(ServiceLocator.SeasonalAchievements.Claim(Parameters.Season));
        Render();
    }

    private Task OnPlayNowClicked()
    {
        ServiceLocator.UI.CloseOpenDialogs();
        return ServiceLocator.Zomper.BeginPlayNewMatch("seasonal_start");
    }
}
