/*
 * Shows one experiment per row and passes the developer's choices to the containing dialog. The
 * dialog owns the overrides, so the row only reads them and calls Override, after which the dialog
 * fills its list again.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>The row of an experiment. Shows the configured variants and the developer's override.</summary>
public sealed class ExperimentOverrideItem : ListCellItem
{
    private const string None = "-";

    public TextLabel ExperimentLabel = null!;
    public TextLabel PMValue = null!;
    public TextLabel FirebaseValue = null!;
    public TextLabel OverrideValue = null!;
    public TextLabel RestrictedValue = null!;

    private ExperimentOverrideItemData Experiment => (ExperimentOverrideItemData)Data!;

    public override void OnNewDataReceived()
    {
        string name = Experiment.ExperimentName;
        var dialog = Experiment.ContainingDialog;
        ExperimentLabel.Text = name;
        // A variant assigned to the rewarded user wins over the configured one. Without a rewarded
        // user or an assignment, the configured value is shown, or 0 if there is none.
        PMValue.Text = Write(GameState.RewardedUser?.Variants.TryGetValue(name, out int assigned) == true ? assigned : ServiceLocator.RemoteConfiguration.GetPMInt(name, 0));
        FirebaseValue.Text = Write(ServiceLocator.RemoteConfiguration.GetFirebaseInt(name, 0));
        OverrideValue.Text = dialog.Overrides.TryGetValue(name, out int variant) ? Write(variant) : None;

        // Devices that are too weak always get variant 0.
        RestrictedValue.Text = GameState.Player.Experiments!.IsExperimentDisabledByDeviceRestriction(name) ? "0" : None;
    }

    private static string Write(int variant) => variant.ToString(CultureInfo.InvariantCulture);

    private async Task OnSetClicked()
    {
        // Kept before the wait, because the cell's Data may change while the number entry is open.
        // The override then still goes to the clicked experiment.
        var experiment = Experiment;
        if (await NumberEntry.Ask<int>() is { } variant)
        {
            experiment.ContainingDialog.Override(experiment.ExperimentName, variant);
        }
    }

    /// <summary>
    /// Null removes the override, which is different from overriding with variant 0.
    /// </summary>
    private void OnClearClicked() => Experiment.ContainingDialog.Override(Experiment.ExperimentName, null);
}
