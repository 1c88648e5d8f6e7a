using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Stores the device's advertising ids in the player's account while the player agrees to that, and removes them after a refusal. Each change is
/// retried until the services have accepted it.
/// </summary>
internal sealed class AdvertisingIds
{
    private const string Refused = "-";
    private const int SecondsBetweenTries = 300;

    private DateTime _nextTry;
    private bool _isTelling;

    private static DevicePreferences Preferences => GameApp.Current.Preferences;

    /// <summary>The preference that stores the last value accepted by the services for this account.</summary>
    private static string Key => string.Create(CultureInfo.InvariantCulture, $"AdvertisingIds-{GameState.Player.Id}");

    /// <summary>Sends changes to the services. Does nothing until the player has answered the consent question.</summary>
    /// <param name="attributionId">The id by which the attribution partner knows the device.</param>
    public void Update(string attributionId)
    {
        if (_isTelling || GameTime.Now < _nextTry || GameState.Player is null || ServiceLocator.UserAccountManager.UserSessionToken is not { Length: > 0 })
        {
            return;
        }

        var compliance = ServiceLocator.Compliance;
        string? wanted = compliance.AllowsAdvertisingId ? attributionId : compliance.IsRefused ? Refused : null;
        if (wanted is not null && Preferences.GetString(Key) != wanted)
        {
            Tell(wanted).WrapErrors();
        }
    }

    private async Task Tell(string wanted)
    {
        _isTelling = true;
        _nextTry = GameTime.Now.AddSeconds(SecondsBetweenTries);
        try
        {
            string key = Key;
            var accounts = ServiceLocator.UserAccountManager;
            bool isRefused = wanted == Refused;
            if ((await accounts.BindAdvertisingId(isRefused ? "" : Environment.Current.AdvertisingId ?? "")).Successful
                && (await accounts.BindAdjustId(isRefused ? "" : wanted)).Successful)
            {
                Preferences.SetString(key, wanted);
                Preferences.Save();
                if (!isRefused && GameState.Player.GetCounterValue(MarkAdIdRecordedCommand.Counter) < 1)
                {
                    await MarkAdIdRecordedCommand.Create().Enqueue();
                }
            }
        }
        finally
        {
            _isTelling = false;
        }
    }
}
