namespace Studio.Game;

/// <summary>How a sign-in with a partner ended.</summary>
public interface ILoginConnectResult
{
    bool Successful { get; }

    Dictionary<StatsProp, object?> GetStatsProps();
}
