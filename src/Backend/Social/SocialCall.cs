namespace Studio.Backend;

/// <summary>A request to the social service by a player whose session is known.</summary>
internal sealed class SocialCall(ServiceCall body, SessionOwner player, TimeProvider time)
{
    private readonly List<Action> _afterwards = [];

    public string Action => body.Action;

    public ServiceCall Body => body;

    public SessionOwner Player => player;

    public long PlayerId => player.PlayerId;

    /// <summary>The services' own clock, in Unix seconds.</summary>
    public long Now => time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Whether something was done less than some seconds ago. A time that lies ahead comes from a clock that was wrong, and holds nobody up.</summary>
    public bool IsRecent(long doneOn, int seconds) => doneOn <= Now && Now < doneOn + seconds;

    /// <summary>Tells others once the change is kept: they may ask at once for what is new.</summary>
    public void Afterwards(Action action) => _afterwards.Add(action);

    public void Finish() => _afterwards.ForEach(action => action());
}
