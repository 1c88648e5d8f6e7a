namespace Studio.Game;

/// <summary>The player's matches. Matches are not kept yet.</summary>
public sealed class GameMatchManager
{
    private static readonly Logger _log = Logger.For<GameMatchManager>();

    public void Init() => _log.Info("Matches are not kept yet");

    public Task ActivatePendingInvitations() => Task.CompletedTask;

    public Task AdvanceBotGames() => Task.CompletedTask;

    public Task TimeOutGames() => Task.CompletedTask;

    public Task CheckAndConcedeExpiredLocalMatches() => Task.CompletedTask;

    public Task ScheduleAndActivateBotGames() => Task.CompletedTask;

    public Task HandleBotMatchChallengers() => Task.CompletedTask;
}
