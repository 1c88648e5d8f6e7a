using Studio.Engine;

namespace Studio.Game;

/// <summary>Celebrates a promotion or a championship.</summary>
public sealed class ZomperSeasonsCelebrationDialog : BaseDialog<ZomperSeasonsDialogParams>
{
    /// <summary>Seconds after which the dialog closes by itself.</summary>
    private const double SecondsToGoOn = 3.5;

    private const double SecondsBeforeTheTurn = 1;
    private const float TurnSeconds = 0.16f;

    public TextLabel TitleText = null!;
    public TextLabel SubtitleText = null!;
    public StateSwitch DivisionBadge = null!;

    /// <summary>Completes when the dialog closes.</summary>
    /// <param name="outcome">Champion or promoted.</param>
    /// <param name="division">The division in which the season was played.</param>
    public static Task<bool> Display(ZomperSeasonsOutcome outcome, int division) =>
        new ZomperSeasonsDialogParams(nameof(ZomperSeasonsCelebrationDialog)) { Outcome = outcome, Division = division }.Open();

    protected override void Show()
    {
        bool isChampion = Parameters.Outcome == ZomperSeasonsOutcome.Champion;
        int division = isChampion ? Parameters.Division : Parameters.Division - 1;
        TitleText.Text = Loc.alize("zomper_seasons_congratulations");
        SubtitleText.Text = Loc.alize(isChampion ? "zomper_seasons_champion_of" : "zomper_seasons_promoted_to", "division", StringUtils.FormatNumber(division));
        DivisionBadge.SetState(DivisionBadges.StateOf(Parameters.Division));
        ServiceLocator.Sound.PlayClip("LevelComplete");
        Present(division).WrapErrors();
    }

    /// <summary>Replaces the badge of the old division with that of the new one.</summary>
    private async Task Present(int division)
    {
        await Wait(SecondsBeforeTheTurn);
        if (division != Parameters.Division)
        {
            var badge = DivisionBadge.Transform;
            await WhileOpen(badge.ScaleXTo(0, TurnSeconds).Ease(Ease.InSine).Ended);
            DivisionBadge.SetState(DivisionBadges.StateOf(division));
            ServiceLocator.Sound.PlayClip("StarAppear");
            await WhileOpen(badge.ScaleXTo(1, TurnSeconds).Ease(Ease.OutSine).Ended);
            badge.PunchScale(0.3f, 0.6f);
        }

        await Wait(SecondsToGoOn - SecondsBeforeTheTurn);
        Close();
    }
}
