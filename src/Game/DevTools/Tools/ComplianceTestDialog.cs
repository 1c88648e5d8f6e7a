/*
 * Shows the state of the player's consent as text, with buttons that reset or override it. The
 * handlers only call the compliance manager or the environment and redraw nothing themselves.
 * Update reads the state again through Refresh, so changes made outside this dialog appear as
 * well.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the player's consent to adverts, and lets developers change it.</summary>
public sealed class ComplianceTestDialog : BaseDialog
{
    public TextLabel DebugText = null!;
    public Button PrivacySettingsButton = null!;
    public TextLabel ToggleGDPRWhitelistText = null!;

    public static ComplianceTestDialogParams Display() => new ComplianceTestDialogParams().Show<ComplianceTestDialogParams>();

    protected override void Show() => Refresh();

    protected override void Update()
    {
        if (BaseParameters is not null)
        {
            Refresh();
        }
    }

    private void OnResetCmpClicked() => ComplianceManager.DebugResetCMP();

    private Task OnRewshowCmpClicked() => ServiceLocator.Compliance.DebugShowCmpForExistingUser();

    private Task OnPrivacySettingsButtonClicked() => ServiceLocator.Compliance.OnPrivacySettingsClicked();

    private void OnSetGDPRAppliesTrue() => ComplianceManager.DebugOverrideGDPRApplies(true);

    private void OnSetGDPRAppliesFalse() => ComplianceManager.DebugOverrideGDPRApplies(false);

    private void OnToggleGDPRWhitelistClicked() => Environment.Current.ToggleComplianceDebugGeographyTestDevicesEnabledOverride();

    private void Refresh()
    {
        DebugText.Text = ServiceLocator.Compliance.DebugGetComplianceDialogString();
        bool canChoose = ComplianceManager.ShouldShowPrivacySettingsButton();
        // Update calls this repeatedly, so the button is only assigned when its state really
        // changes.
        if (PrivacySettingsButton.IsInteractable != canChoose)
        {
            PrivacySettingsButton.IsInteractable = canChoose;
        }

        // The label names what a click would do, which is the opposite of the current state.
        ToggleGDPRWhitelistText.Text = Environment.Current.ComplianceDebugGeographyTestDevicesEnabled ? "Disable GDPR whitelist" : "Enable GDPR whitelist";
    }
}
