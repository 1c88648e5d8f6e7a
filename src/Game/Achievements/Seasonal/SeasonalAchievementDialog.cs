using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a season's rewards and the player's progress. It opens automatically to announce the season and as a reminder.</summary>
public sealed class SeasonalAchievementDialog : BaseDialog<SeasonalAchievementDialogParams>
{
    private const int ReminderVariant = 4;
    internal static readonly TimeSpan BetweenReminders = TimeSpan.FromHours(4);

    public SeasonalAchievementUI Season = null!;
    public Picture Scene = null!;
    public TextLabel IntroText = null!;

    /// <summary>"play" or "claim".</summary>
    public StateSwitch Action = null!;

    /// <summary>Returns true if the player hasn't seen this season yet or, in one variant of an experiment, is due for a reminder.</summary>
    public static bool ShouldDisplay(SeasonalAchievement season) =>
        GameState.Player.GetFlag(YearFlag(season), 0) != season.Year
        || (GameState.Player.GetExperimentVariant(ExperimentNames.SeasonalAchievements, 0) == ReminderVariant
            && GameState.Player.GetTimeSinceTimer(Timer(season)) >= 0);

    /// <summary>Returns true if the timer belongs to the reminders of a season.</summary>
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
