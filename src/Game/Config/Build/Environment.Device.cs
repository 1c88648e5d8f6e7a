namespace Studio.Game;

/// <summary>Device data that the build needs.</summary>
public sealed partial class Environment
{
    public const int AndroidVersionNougatMin = 24;
    public const int AndroidVersionNougatMax = 25;
    private string? _systemLocale;
    private string? _advertisingId;

    public int AndroidVersion => Device.AndroidSdkLevel;

    public bool IsAboveAndroidNougat => AndroidVersion > AndroidVersionNougatMax;

    public bool IsAndroidNougatOrBelow => !IsAboveAndroidNougat;

    public bool IsAndroidNougat => AndroidVersion is AndroidVersionNougatMin or AndroidVersionNougatMax;

    public string SystemLocale => _systemLocale ??= Studio.Game.SystemLocale.GetSystemLocale();

    public string DeviceId => Device.UniqueIdentifier;

    /// <summary>Empty until the device has answered the request of <see cref="GetAndroidAppSetId"/>.</summary>
    public string? AndroidAppSetId { get; private set; }

    /// <summary>The player's advertising id, or the device's own id if there is none.</summary>
    public string AdvertisingId
    {
        get
        {
            if (string.IsNullOrEmpty(_advertisingId))
            {
                try
                {
                    _advertisingId = Device.GetAdvertisingId();
                }
                catch (Exception e)
                {
                    _log.Error("Caught an exception getting android advertising id " + e.Message);
                    _advertisingId = DeviceId;
                }
            }

            return _advertisingId;
        }
    }

    /// <summary>Returns the advertising id. The task fails if the device has none.</summary>
    public Task<string> GetAdvertisingIdentifierAsync()
    {
        try
        {
            return Task.FromResult(Device.GetAdvertisingId());
        }
        catch (Exception e)
        {
            return Task.FromException<string>(e);
        }
    }

    /// <summary>The device's language in the codes that the services use, some of which are outdated. "EN" for unknown languages.</summary>
    public string DeviceLanguageApproximate => Device.Language switch
    {
        "be" => "BY",
        "he" => "IW",
        "id" => "IN",
        "nb" or "nn" or "no" => "NO",
        "bs" or "hr" or "sr" => "SH",
        "af" or "ar" or "eu" or "bg" or "ca" or "cs" or "da" or "nl" or "en" or "et" or "fo" or "fi" or "fr" or "de" or "el" or "hu"
            or "is" or "it" or "ja" or "ko" or "lv" or "lt" or "pl" or "pt" or "ro" or "ru" or "sk" or "sl" or "es" or "sv" or "th"
            or "tr" or "uk" or "vi" => Device.Language.ToUpperInvariant(),
        _ => "EN",
    };

    private static IDevice Device => GameApp.Current.Device;

    /// <summary>Requests the id that is shared by the company's apps on this device.</summary>
    public void GetAndroidAppSetId()
    {
        AndroidAppSetId = "";
        Keep(Device.GetAppSetId()).WrapErrors();

        async Task Keep(Task<string> answer)
        {
            AndroidAppSetId = await answer;
            _log.Debug("ASID: " + AndroidAppSetId);
        }
    }
}
