namespace Studio.Game;

public static partial class ServiceLocator
{
    public static ZomperGameManager Zomper => Own<ZomperGameManager>();
}
