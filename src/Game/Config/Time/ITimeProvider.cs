namespace Studio.Game;

/// <summary>The time that service clients compare with data from the services.</summary>
public interface ITimeProvider
{
    DateTime GetGameTime();
}
