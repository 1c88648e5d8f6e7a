namespace Studio.Game;

/// <summary>Asks for consent to adverts where the law requires it, before the first advert is loaded.</summary>
public sealed partial class ComplianceManager
{
    private static readonly Logger _log = Logger.For<ComplianceManager>();

    private readonly TaskCompletionSource<bool> _initialized = new();
    private readonly TaskCompletionSource _tornDown = new();
    private bool _isInitialized;
    private bool _lastFetchedConsentValue;

    /// <summary>Whether this player must be asked for consent.</summary>
    public static bool IsEnabled
    {
        get
        {
            if (GameState.Player is { } player)
            {
                return player.GetExperimentVariant(ExperimentNames.ConsentManagementPlatform, 0) > 0;
            }

            _log.Error("player was null in Compliance IsExperimentEnabled - assuming enabled");
            return true;
        }
    }

    /// <summary>Whether adverts may use the device's advertising id. Requires consent.</summary>
    public bool AllowsAdvertisingId => GameState.Player is not null && (!IsEnabled || Platform.CanRequestAds);

    /// <summary>True if the player was asked and refused consent.</summary>
    public bool IsRefused => GameState.Player is not null && IsEnabled && !Platform.CanRequestAds && Platform.Status == ConsentStatus.Obtained;

    private static IConsentPlatform Platform => GameApp.Current.Consent;

    /// <summary>Asks the player for consent unless they have already answered. The game continues even if they refuse.</summary>
    public async Task<bool> Init()
    {
        if (IsEnabled)
        {
            _lastFetchedConsentValue = await GetCMPConsent();
            _log.Info("Got result from GetCMPConsent " + _lastFetchedConsentValue);
            _isInitialized = true;
            _initialized.TrySetResult(true);
        }

        return true;
    }

    /// <summary>Waits until the consent is known, and returns whether adverts may be loaded.</summary>
    public async Task<bool> CanRequestAds()
    {
        if (!IsEnabled || Platform.CanRequestAds)
        {
            return true;
        }

        if (!_isInitialized)
        {
            await Task.WhenAny(_initialized.Task, _tornDown.Task);
        }

        return _lastFetchedConsentValue;
    }

    /// <summary>Returns whether adverts may be loaded, without waiting.</summary>
    public CanRequestAdsState CanRequestAdsImmediate() =>
        Platform.CanRequestAds ? CanRequestAdsState.True
        : !_isInitialized ? CanRequestAdsState.Uninitialized
        : _lastFetchedConsentValue ? CanRequestAdsState.True : CanRequestAdsState.False;

    public string CanRequestAdsImmediateString() => CanRequestAdsImmediate().ToString();

    public static ConsentStatus GetConsentStatus() => Platform.Status;

    public static PrivacyOptionsRequirementStatus GetPrivacyOptionsRequirementStatus() => Platform.PrivacyOptions;

    public static bool ShouldShowPrivacySettingsButton() => IsEnabled && GetPrivacyOptionsRequirementStatus() == PrivacyOptionsRequirementStatus.Required;

    /// <summary>Checks whether the player must be asked, and asks.</summary>
    public async Task<bool> GetCMPConsent()
    {
        bool wasAsked = Platform.CanRequestAds;
        var result = await Ask(Platform.ShowFormIfRequired, "Failed to fetch consent info with ", () => Platform.Update(TestDevices));
        if (!wasAsked)
        {
            Stats.Count(StatsAction.cmp_consent_result, GetStatProps(result));
        }

        return result.CanShowAds;
    }

    /// <summary>Lets the player change their consent. The change applies immediately.</summary>
    public async Task<bool> OnPrivacySettingsClicked()
    {
        var result = await Ask(Platform.ShowPrivacyOptions, "Failed to show privacy options with ");

        // If the form couldn't be shown, the previous answer still applies.
        _lastFetchedConsentValue = Platform.CanRequestAds;
        Stats.Count(StatsAction.cmp_privacy_settings_result, GetStatProps(result));
        ServiceLocator.Ads.OnConsentChanged(_lastFetchedConsentValue);
        return _lastFetchedConsentValue;
    }

    /// <summary>Releases all callers waiting for an answer.</summary>
    public void TearDown() => _tornDown.TrySetResult();

    /// <param name="ask">Shows the consent form.</param>
    /// <param name="failure">The start of the log message if this fails.</param>
    /// <param name="prepare">Checks first whether there is a form to show.</param>
    private async Task<ConsentResult> Ask(Func<Task> ask, string failure, Func<Task>? prepare = null)
    {
        bool isPrepared = prepare is null;
        try
        {
            var answer = PrepareAndAsk();
            await Task.WhenAny(answer, _tornDown.Task);
            if (!answer.IsCompleted)
            {
                return new(false, "Task cancelled loading consent info");
            }

            await answer;
            return new(Platform.CanRequestAds, Platform.CanRequestAds ? "CanRequestAds" : "CannotRequestAds");
        }
        catch (ConsentException e)
        {
            string detail = (isPrepared ? "form error: " : "consent error: ") + e.Message;
            _log.Error(failure + detail);
            return new(false, detail);
        }

        async Task PrepareAndAsk()
        {
            await (prepare?.Invoke() ?? Task.CompletedTask);
            isPrepared = true;
            await ask();
        }
    }
}
