/*
 * Stores and returns the Firebase app through the locator's Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static FirebaseApp Firebase { get => Get<FirebaseApp>(); set => Set(value); }
}
