namespace Studio.Game;

/// <summary>Calls each registered object when its period has passed since the end of its last run.</summary>
public sealed class UpdateManager
{
    private static readonly Logger _log = Logger.For<UpdateManager>();
    private readonly Dictionary<IUpdateable, double> _managedUpdateables = [];
    private readonly List<IUpdateable> _toUpdate = [];

    /// <summary>The manager of the current game.</summary>
    public static UpdateManager Instance => GameApp.Current.Services.Own<UpdateManager>();

    private static double Now => GameApp.Current.Clock.RealTime;

    /// <summary>Registers an object. Its first run is one period from now; registering it again restarts the period.</summary>
    public void Register(IUpdateable updateable) => _managedUpdateables[updateable] = Now;

    public void Deregister(IUpdateable updateable) => _managedUpdateables.Remove(updateable);

    /// <summary>Removes all objects. Called when the game ends or restarts.</summary>
    public void Clear() => _managedUpdateables.Clear();

    /// <summary>Runs the objects that are due. Called every frame. If one of them fails, the others still run.</summary>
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
