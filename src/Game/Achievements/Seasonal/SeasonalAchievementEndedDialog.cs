using Studio.Engine;

namespace Studio.Game;

/// <summary>Announces the end of a season. Players who had made progress, but could still reach more prizes, can buy more time once.</summary>
public sealed class SeasonalAchievementEndedDialog : BaseDialog<SeasonalAchievementEndedDialogParams>
{
    public SeasonalAchievementUI Season = null!;
    public Picture Scene = null!;
    public TextLabel BodyText = null!;
    public TextLabel CostLabel = null!;

    /// <summary>"last_chance" or "ended".</summary>
    public StateSwitch StateSwitch = null!;

    private static bool CanExtend(SeasonalAchievement season) => season.CanExtend(GameTime.Now);

    /// <summary>Returns true if the player hasn't seen this dialog yet, and can either buy more time or has used up the extension.</summary>
    public static bool ShouldDisplay(SeasonalAchievement season) =>
        (CanExtend(season) || (season.IsExtended && !season.Progress.IsComplete)) && GameState.Player.GetFlag(Flag(season), -1) != season.Year;

    public static Task<bool> Display(SeasonalAchievement season) => new SeasonalAchievementEndedDialogParams { Season = season }.Open();

    protected override void Show()
    {
        var season = Parameters.Season;
        var texts = season.SeasonalComponent;
        bool canExtend = CanExtend(season);
        StateSwitch.State = canExtend ? "last_chance" : "ended";
        HeaderText.Text = Loc.alize(canExtend ? texts.LastChanceHeaderLoc : texts.LobbyTitleEnded);
        BodyText.Text = Loc.alize(canExtend ? texts.LastChanceSubheaderLoc : texts.EndedSubheaderLoc);
        CostLabel.Text = StringUtils.FormatNumber(texts.LastChanceCoinCost);
        UIUtils.SetSprite(Scene, texts.LobbyAchievementBackgroundIcon).WrapErrors();
        Season.Setup(season);
    }

    /// <summary>Records that the player has declined. The end of an extension has its own flag.</summary>
    protected override void BeforeClose()
    {
        if (!Parameters.Result)
        {
            SetFlagCommand.Create(Flag(Parameters.Season), Parameters.Season.Year).Enqueue().WrapErrors();
        }
    }

    private static string Flag(SeasonalAchievement season) => season.EntityTemplate.EntityTemplateId + (season.IsExtended ? "_ended" : "_extend");

    private async Task OnExtendClicked()
    {
        var season = Parameters.Season;
        if (!await WhileOpen(ShopDialog.RequireGems(season.SeasonalComponent.LastChanceCoinCost, "seasonal_last_chance")))
        {
            return;
        }

        await ExtendSeasonalAchievementCommand.Create(season.EntityTemplate.EntityTemplateId).Enqueue();
        Parameters.Result = season.IsExtended;
        Close();
    }
}
