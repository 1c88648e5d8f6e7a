using System.Globalization;

namespace Studio.Game;

/// <summary>Explains the bonus of a golden Friday or Sunday. Closes at the end of the day.</summary>
public sealed class TornivoGoldenHelpDialog : BaseDialog<TornivoGoldenHelpDialogParameters>
{
    /// <summary>"friday" or "sunday".</summary>
    public StateSwitch DayStateSwitch = null!;

    /// <summary>The variant of the event.</summary>
    public StateSwitch VariantStateSwitch = null!;

    public TextLabel TimerLabel = null!;

    /// <summary>Completes when the player closes the dialog, or at midnight.</summary>
    public static Task<bool> Display() => new TornivoGoldenHelpDialogParameters().Open();

    protected override void Show()
    {
        var now = GameTime.Now;
        DayStateSwitch.State = now.DayOfWeek == DayOfWeek.Friday ? "friday" : "sunday";
        VariantStateSwitch.State = GameState.Player.GetExperimentVariant(ExperimentNames.YatzyBonusEvent, 0).ToString(CultureInfo.InvariantCulture);
        Countdown.Begin(TimerLabel, now.Date.AddDays(1), Close, "ranking_challenge_intro_left");
    }
}
