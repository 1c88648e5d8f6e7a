/*
 * Shows the player's settings and applies changes to the preferences at once, while saving waits
 * until the dialog closes. Show fills the controls, then calls ShowAccount and ShowState, which
 * later handlers call again to refresh their part. Update keeps a line about the chat connection
 * current in builds that aren't for release. The other handlers lead to further dialogs or pages;
 * some close this dialog first, others leave it open beneath.
 */
using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The settings: music, sounds, vibration, language, account and support.</summary>
public sealed class SettingsDialog : BaseDialog<SettingsDialogParams>
{
    /// <summary>While the player drags the volume slider of the sounds, a click is played at this interval, in seconds.</summary>
    private const double SoundClipRepeatTime = 0.3;

    public PlayerProfileWidget MyProfile = null!;
    public TextLabel ScoreText = null!;
    public Slider MusicSlider = null!;
    public Slider SoundFxSlider = null!;
    public Picture MusicIcon = null!;
    public Picture SoundIcon = null!;
    public StateSwitch HapticsSwitch = null!;
    public TextLabel PlayerIdLabel = null!;
    public TextLabel AppVersionLabel = null!;

    /// <summary>Guests can create an account or sign in to an existing one.</summary>
    public SceneObject CreateAccountButton = null!;

    /// <summary>Shows how the player signs in.</summary>
    public SceneObject ExistingAccountGameObject = null!;

    public TextLabel ExistingAccountText = null!;
    public SceneObject FBConnectButton = null!;

    /// <summary>Lets players change their consent to adverts. Hidden if they were never asked.</summary>
    public SceneObject ConsentButton = null!;
    public TextLabel ChatDebugLabel = null!;
    public SceneObject PromoCodesButton = null!;
    public SceneObject DeveloperSettingsButton = null!;
    public SceneObject LanguageButton = null!;
    public TextLabel LanguageButtonLabel = null!;

    /// <summary>
    /// The lowest value makes the first interval huge, so the first drag clicks without waiting.
    /// </summary>
    private double _lastClipTime = double.MinValue;

    private static PlayerPreferencesManager Preferences => ServiceLocator.Preferences;

    /// <summary>Completes when the dialog closes.</summary>
    public static Task<bool> Display() => new SettingsDialogParams().Open();

    protected override void Show()
    {
        Trace.Log("Opened Settings Dialog");
        var player = GameState.Player;
        MyProfile.SetupAsMe();
        ScoreText.Text = Loc.alize("level_label", "levelNum", StringUtils.FormatNumber(player.PlayerLevel));
        PlayerIdLabel.Text = Loc.alize("settings_player_id", "id", player.Id.ToString(CultureInfo.InvariantCulture));
        AppVersionLabel.Text = Loc.alize("settings_version", "version", Environment.Current.AppVersion.ToVersionString());
        MusicSlider.Value = Preferences.MusicVolume;
        SoundFxSlider.Value = Preferences.SoundVolume;
        // The following buttons depend on consent rules, unlocked features and the build. They are
        // checked only here, so a change while the dialog is open shows the next time it opens.
        ConsentButton.SetActive(ComplianceManager.ShouldShowPrivacySettingsButton());
        PromoCodesButton.SetActive(Feature.IsUnlocked(KnownETs.FeaturePromoCodes));
        DeveloperSettingsButton.SetActive(!GameConstants.IsReleaseBuild);
        LanguageButton.SetActive(Feature.IsUnlocked(KnownETs.FeatureLocalization));
        LanguageButtonLabel.Text = LocaleUtils.GetLocaleNameInNativeLanguage(Preferences.Locale);
        ShowAccount();
        ShowState();
    }

    protected override void BeforeClose()
    {
        // The handlers for volume and vibration don't save, so this is where their changes are
        // stored.
        Preferences.Save();
        Parameters.Result = true;
    }

    /// <summary>Shows the state of the connection to developers.</summary>
    protected override void Update()
    {
        // Nothing can be shown before the dialog has its parameters. In release builds the label
        // is left as the scene has it.
        if (BaseParameters is null || GameConstants.IsReleaseBuild)
        {
            return;
        }

        var chat = ServiceLocator.Social.Chat;
        // Until a first latency has been measured the label stays hidden, which also makes reading
        // the value below valid.
        bool isShown = chat.LastLatencyReading is not null;
        ChatDebugLabel.SceneObject.SetActive(isShown);
        if (isShown)
        {
            // With 12345 players and 84.6 ms this reads "Open: 12,345 players online. 85ms
            // latency." in any language, as the culture is fixed.
            ChatDebugLabel.Text = string.Create(
                CultureInfo.InvariantCulture,
                $"{(chat.IsConnected ? "Open" : "Closed")}: {chat.LastCCUCount:N0} players online. {chat.LastLatencyReading!.Value.TotalMilliseconds:0}ms latency.");
        }
    }

    private void OnMusicSliderChanged(float volume)
    {
        Preferences.MusicVolume = volume;
        ShowState();
    }

    private void OnSoundSliderChanged(float volume)
    {
        Preferences.SoundVolume = volume;
        ShowState();
        // A change while no finger is down stays silent. During a drag, a click at 10.0 seconds
        // suppresses one at 10.2, but at 10.4 the next is played.
        if (App.Input.TouchCount > 0 && App.Clock.RealTime - _lastClipTime > SoundClipRepeatTime)
        {
            _lastClipTime = App.Clock.RealTime;
            ServiceLocator.Sound.PlayClip(GameButton.ClickSound);
        }
    }

    private void OnMusicIconClicked()
    {
        // The toggle decides the new volume, so the slider is set from the preference afterwards.
        Preferences.ToggleMusic();
        MusicSlider.Value = Preferences.MusicVolume;
    }

    private void OnSoundIconClicked()
    {
        Preferences.ToggleSound();
        SoundFxSlider.Value = Preferences.SoundVolume;
    }

    /// <summary>Vibrates both when it is turned on and when it is turned off. For that, vibration must be enabled for a moment.</summary>
    private void OnHapticsClicked()
    {
        // The wanted state must be worked out before the flag is forced on; read afterwards, it
        // would come out as false each time. If vibration was on, isOn is false, the failure
        // pattern plays, and the flag ends up off.
        bool isOn = !Preferences.HapticsEnabled;
        Preferences.HapticsEnabled = true;
        ServiceLocator.Haptics.PlayExpression(isOn ? HapticsExpression.NotificationSuccess : HapticsExpression.NotificationFailure);
        Preferences.HapticsEnabled = isOn;
        ShowState();
    }

    private void OnProfileClicked()
    {
        // Without a profile of the player's own, the tap does nothing and the settings stay open.
        if (ServiceLocator.Social.Profiles.Me is { } me)
        {
            Close();
            PlayerDetailsDialog.Display(me).WrapErrors();
        }
    }

    private Task OnEditProfileClicked() => EditPlayerProfileDialog.Display();

    private void OnSubscriptionInformationClicked() => SubscriptionInformationDialog.Display();

    private void OnCreateAccountClicked() => ShowAccountScreen(CreateAccountScreenView.Container.SignUp);

    private void OnAlreadySignedUpClicked() => ShowAccountScreen(CreateAccountScreenView.Container.Login);

    private async Task OnFacebookConnectClicked()
    {
        // A successful connection can change how the account is described, so that part is drawn
        // again before the message appears.
        if (await WhileOpen(MeetingPlace.Connect()))
        {
            ShowAccount();
            await AlertDialog.Display(Loc.alize("fb_connect_success_title"), Loc.alize("fb_connect_success_body"), systemLayer: true);
        }
    }

    private async Task OnDeleteAccountClicked()
    {
        if (await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Warning,
            Loc.alize("confirm_delete_account_header"),
            Loc.alize("confirm_delete_account_body"),
            Loc.alize("confirm_delete_account_confirm"),
            Loc.alize("confirm_delete_account_cancel")))
        {
            // Deletion takes three steps in order: this confirmation, the subscription warning,
            // which is awaited, and the dialog where a word must be typed. Nothing is deleted
            // here.
            await LeftSubscription.Warn();
            DeleteAccountDialog.Display();
        }
    }

    private Task OnLanguageClicked() => LocaleDialog.Display();

    private Task OnPromoCodeClicked()
    {
        // Closes the settings first, so the entry dialog doesn't open on top of them.
        Close();
        return PromotionCodeEntryDialog.Display();
    }

    private void OnDeveloperSettingsClicked()
    {
        Close();
        DeveloperSettingsDialog.Display();
    }

    private Task OnSupportClicked() => SupportEmail.Prompt("");

    private async Task OnConsentClicked()
    {
        // The settings stay open until the privacy choice is finished, then close.
        await ServiceLocator.Compliance.OnPrivacySettingsClicked();
        Close();
    }

    private Task OnCreditsClicked() => CreditsDialog.Display();

    private void OnTermsClicked() => OpenPage("terms-of-use");

    private void OnPrivacyClicked() => OpenPage("privacy-policy");

    /// <summary>Opens a page of the developer's website in the browser.</summary>
    private static void OpenPage(string page) => WebPage.Open(StringUtils.UriCombine(GameConstants.CompanyWebsiteUrl, page));

    /// <summary>
    /// The account screen belongs to the main scene, not to a dialog, so the settings close first.
    /// In another scene they close and no screen follows.
    /// </summary>
    private void ShowAccountScreen(CreateAccountScreenView.Container container)
    {
        Close();
        if (ServiceLocator.UI.ActiveScene is MainScene scene)
        {
            scene.ShowScreen(MainScene.CreateAccountViewId, new CreateAccountScreenView.Args(container, CanExit: true), immediate: true);
        }
    }

    private void ShowAccount()
    {
        // Variant 0, which is also the default, hides both the button for guests and the account
        // details. The Facebook button doesn't depend on it.
        bool isShown = GameState.Player.GetExperimentVariant(ExperimentNames.CreateAccountInSettings, 0) != 0;
        var account = ServiceLocator.UserAccountManager.ActiveAccount;
        // Comparing with true makes a missing account count as a guest, as does one whose only
        // active credential is the device. Thus at most one of the two account parts is visible.
        bool isGuest = account?.HasActiveNonDeviceCredential != true;
        CreateAccountButton.SetActive(isShown && isGuest);
        ExistingAccountGameObject.SetActive(isShown && !isGuest);
        ExistingAccountText.Text = account?.GetActiveAccountDescriptionText() ?? "";
        FBConnectButton.SetActive(MeetingPlace.IsOpen);
    }

    private void ShowState()
    {
        // A volume of 0 counts as off: the music icon turns grey, while the sound icon changes to
        // another picture.
        MusicIcon.IsGrey = Preferences.MusicVolume <= 0;
        SoundIcon.SafeSetSprite(Preferences.SoundVolume > 0 ? "icons/speaker-high-volume" : "icons/muted-speaker");
        HapticsSwitch.SetState(Preferences.HapticsEnabled ? "on" : "off");
    }
}
