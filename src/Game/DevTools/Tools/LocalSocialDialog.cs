using Studio.Engine;

namespace Studio.Game;

/// <summary>Connects the game to another social service, such as one running on a developer's computer.</summary>
public sealed class LocalSocialDialog : BaseDialog
{
    public InputField InputField = null!;

    /// <summary>"on" or "off".</summary>
    public StateSwitch Toggle = null!;

    private bool _isOn;

    public static LocalSocialDialogParams Display() => new LocalSocialDialogParams().Show<LocalSocialDialogParams>();

    protected override void Show()
    {
        InputField.Text = SocialManager.LocalHost;
        _isOn = SocialManager.UseLocalSocial;
        Toggle.SetState(_isOn ? "on" : "off");
    }

    private void OnToggled()
    {
        _isOn = !_isOn;
        Toggle.SetState(_isOn ? "on" : "off");
    }

    private void OnSaveClicked()
    {
        SocialManager.LocalHost = InputField.Text;
        SocialManager.UseLocalSocial = _isOn;
        MainGame.Instance.Restart();
    }
}
