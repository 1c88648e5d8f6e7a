namespace Studio.Backend;

/// <summary>A request to the social service, from a player with a valid session.</summary>
internal sealed class SocialCall(ServiceCall body, SessionOwner player, TimeProvider time)
{
    private readonly List<Action> _afterwards = [];

    public string Action => body.Action;

    public ServiceCall Body => body;

    public SessionOwner Player => player;

    public long PlayerId => player.PlayerId;

    /// <summary>The current time of the services' clock, in Unix seconds.</summary>
    public long Now => time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>
    /// Returns true if something was done less than the given number of seconds ago. Times in the future come from a wrong clock, and don't count.
    /// </summary>
    public bool IsRecent(long doneOn, int seconds) => doneOn <= Now && Now < doneOn + seconds;

    /// <summary>
    /// Adds an action that is run after the change is committed, such as a notification: its receivers may immediately request the new state.
    /// </summary>
    public void Afterwards(Action action) => _afterwards.Add(action);

    public void Finish() => _afterwards.ForEach(action => action());
}
