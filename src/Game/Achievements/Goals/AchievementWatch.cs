using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Invokes a callback whenever the player's achievements, goals or tasks change, until it is disposed.</summary>
public sealed class AchievementWatch : IDisposable
{
    private static readonly ModelEventTypeOneofCase[] _changes =
    [
        AchievementScoredModelEvent.Case, AchievementTierClaimedModelEvent.Case, AchievementGroupRewardClaimedModelEvent.Case,
        GroupAchievementActivatedModelEvent.Case, GroupAchievementClearedModelEvent.Case,
    ];

    private readonly Player _player = GameState.Player;
    private readonly Action _onChanged;

    public AchievementWatch(Action onChanged)
    {
        _onChanged = onChanged;
        foreach (var change in _changes)
        {
            _player.Subscribe(change, Tell);
        }
    }

    /// <summary>Watches for changes until the token is cancelled, for example when a dialog closes.</summary>
    public static void Until(CancellationToken end, Action onChanged) => end.Register(new AchievementWatch(onChanged).Dispose);

    public void Dispose()
    {
        foreach (var change in _changes)
        {
            _player.Unsubscribe(change, Tell);
        }
    }

    private void Tell(ModelEvent evt) => _onChanged();
}
