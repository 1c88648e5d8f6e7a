/*
 * Gives code one shared place to reach the UXScriptManager.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static UXScriptManager UXScripts { get => Own<UXScriptManager>(); set => Set(value); }
}
