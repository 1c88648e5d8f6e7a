namespace Studio.Game;

/// <summary>The result of signing in with a partner.</summary>
public interface ILoginConnectResult
{
    bool Successful { get; }

    Dictionary<StatsProp, object?> GetStatsProps();
}
