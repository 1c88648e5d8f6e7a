namespace Studio.Game;

/// <summary>
/// Asks for consent to adverts where the law requires it. Stores the answer in the device preferences, where ad networks expect it
/// (<see cref="IABUtils"/>). Methods throw a <see cref="ConsentException"/> on failure.
/// </summary>
public interface IConsentPlatform
{
    bool CanRequestAds { get; }

    ConsentStatus Status { get; }

    PrivacyOptionsRequirementStatus PrivacyOptions { get; }

    /// <summary>Checks whether this player must be asked.</summary>
    /// <param name="testDevices">Ids of devices that are treated as if they were in Europe.</param>
    Task Update(IReadOnlyList<string> testDevices);

    /// <summary>Asks the player, if required and not answered yet.</summary>
    Task ShowFormIfRequired();

    /// <summary>Lets the player change their answer.</summary>
    Task ShowPrivacyOptions();

    /// <summary>Deletes the answer.</summary>
    void Reset();
}
