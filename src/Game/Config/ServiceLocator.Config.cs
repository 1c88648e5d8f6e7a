namespace Studio.Game;

public static partial class ServiceLocator
{
    public static TimeManager Time { get => Get<TimeManager>(); set => Set(value); }
}
