namespace Studio.Game;

public static partial class ServiceLocator
{
    public static UXScriptManager UXScripts => Own<UXScriptManager>();
}
