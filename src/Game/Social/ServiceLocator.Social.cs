namespace Studio.Game;

public static partial class ServiceLocator
{
    public static GameLeagueManager Leagues { get => Get<GameLeagueManager>(); set => Set(value); }

    public static GameProfileManager GameProfileManager { get => Get<GameProfileManager>(); set => Set(value); }
}
