/*
 * Reads and writes of the account manager go through the locator's generic Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static UserAccountManager UserAccountManager { get => Get<UserAccountManager>(); set => Set(value); }
}
