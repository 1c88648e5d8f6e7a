namespace Studio.Game;

/// <summary>The time that service clients compare with the services' data.</summary>
public interface ITimeProvider
{
    DateTime GetGameTime();
}
