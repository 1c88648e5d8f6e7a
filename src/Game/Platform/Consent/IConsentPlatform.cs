namespace Studio.Game;

/// <summary>
/// Asks for consent to adverts where the law wants it, and keeps the answer among the device's preferences, where networks of adverts look for
/// it (<see cref="IABUtils"/>). What fails throws a <see cref="ConsentException"/>.
/// </summary>
public interface IConsentPlatform
{
    bool CanRequestAds { get; }

    ConsentStatus Status { get; }

    PrivacyOptionsRequirementStatus PrivacyOptions { get; }

    /// <summary>Finds out whether this player has to be asked.</summary>
    /// <param name="testDevices">Devices that are treated as if they stood in Europe.</param>
    Task Update(IReadOnlyList<string> testDevices);

    /// <summary>Asks the player, if he has to be and was not.</summary>
    Task ShowFormIfRequired();

    /// <summary>Lets the player change the answer.</summary>
    Task ShowPrivacyOptions();

    /// <summary>Forgets the answer.</summary>
    void Reset();
}
