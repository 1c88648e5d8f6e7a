/*
 * Exposes the request manager through the locator's shared Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static HttpRequestManager Requests { get => Get<HttpRequestManager>(); set => Set(value); }
}
