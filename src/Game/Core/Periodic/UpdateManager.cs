namespace Studio.Game;

/// <summary>Calls each registered object when more than its own period has passed since its last run ended.</summary>
public sealed class UpdateManager
{
    private static readonly Logger _log = Logger.For<UpdateManager>();
    private readonly Dictionary<IUpdateable, double> _managedUpdateables = [];
    private readonly List<IUpdateable> _toUpdate = [];

    /// <summary>The current game's pump.</summary>
    public static UpdateManager Instance => GameApp.Current.Services.Own<UpdateManager>();

    private static double Now => GameApp.Current.Clock.RealTime;

    /// <summary>The first run comes one period from now. Registering again starts the period anew.</summary>
    public void Register(IUpdateable updateable) => _managedUpdateables[updateable] = Now;

    public void Deregister(IUpdateable updateable) => _managedUpdateables.Remove(updateable);

    /// <summary>The game ends or starts anew, with other objects.</summary>
    public void Clear() => _managedUpdateables.Clear();

    /// <summary>Runs what is due; the game calls it every frame. An error keeps no other from running.</summary>
    public void Update()
    {
        double now = Now;
        foreach (var (updateable, lastRun) in _managedUpdateables)
        {
            if (updateable.UpdateFrequencySeconds < now - lastRun)
            {
                _toUpdate.Add(updateable);
            }
        }

        foreach (var updateable in _toUpdate.Where(updateable => _managedUpdateables.ContainsKey(updateable)))
        {
            try
            {
                updateable.Update();
            }
            catch (Exception e)
            {
                _log.Error($"The update of {updateable.GetType().Name} failed: {e}");
            }

            if (_managedUpdateables.ContainsKey(updateable))
            {
                _managedUpdateables[updateable] = Now;
            }
        }

        _toUpdate.Clear();
    }
}
