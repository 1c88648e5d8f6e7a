namespace Studio.Game;

/// <summary>Brings the player together with others through the match service. It can't be reached yet.</summary>
public sealed partial class GameMatchManager
{
    private static readonly Logger _log = Logger.For<GameMatchManager>();

    public void Init() => _log.Info("The match service is not reachable yet");

    public Task ActivatePendingInvitations() => Task.CompletedTask;

    public Task AdvanceBotGames() => Task.CompletedTask;

    public Task TimeOutGames() => Task.CompletedTask;

    public Task CheckAndConcedeExpiredLocalMatches() => Task.CompletedTask;

    public Task ScheduleAndActivateBotGames() => Task.CompletedTask;

    public Task HandleBotMatchChallengers() => Task.CompletedTask;
}
