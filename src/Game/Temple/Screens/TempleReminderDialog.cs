using System.Globalization;

namespace Studio.Game;

/// <summary>Reminds players who have pickaxes left and haven't visited the temple for a while.</summary>
public sealed class TempleReminderDialog : BaseDialog<TempleReminderDialogParams>
{
    public const string SeenKey = "TempleReminderDialog_Seen";

    /// <summary>
    /// Minimum number of seconds since the last reminder or visit. Less than a day, so that a reminder can be shown at the same time every day.
    /// </summary>
    private const int RestSeconds = 20 * 3600;

    /// <summary>A state for each number of open doors, from "0" to "4".</summary>
    public StateSwitch StateSwitch = null!;
    public TextLabel PickaxeLabel = null!;

    /// <summary>True if the player knows the temple, has pickaxes, and hasn't been there or reminded for a while.</summary>
    public static bool IsDue => ServiceLocator.Temple.IsActive && TempleManager.Pickaxes > 0
        && FtueUnlockingFeaturesManager.HasMet(KnownETs.FeatureTemple) && GameState.Player.GetTimeSinceTimer(SeenKey) >= RestSeconds;

    /// <summary>Returns true if the player continues to the temple.</summary>
    public static Task<bool> Display() => new TempleReminderDialogParams().Open();

    /// <summary>Restarts the time until the next reminder.</summary>
    public static void SetSeen() => SetTimerCommand.Create(SeenKey).Enqueue().WrapErrors();

    protected override void Show()
    {
        StateSwitch.State = ServiceLocator.Temple.GetState().DoorsCompleted.ToString(CultureInfo.InvariantCulture);
        PickaxeLabel.Text = Loc.alize("temple_reminder_pickaxes", "num", StringUtils.FormatNumber(TempleManager.Pickaxes));
        SetSeen();
    }

    protected override void AfterClose()
    {
        if (Parameters.Result)
        {
            ServiceLocator.Temple.BeginPlay("reminder_popup").WrapErrors();
        }
    }

    private void OnDigClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
