/*
 * Exposes the shared AdjustManager as a typed property of the locator.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AdjustManager Adjust { get => Get<AdjustManager>(); set => Set(value); }
}
