namespace Studio.Game;

/// <summary>Remembers that the device can't keep what the game writes, so that the player is told once, in plain words.</summary>
public sealed class DiskTrouble
{
    private static readonly Logger _log = Logger.For<DiskTrouble>();

    public static DiskTrouble Instance => GameApp.Current.Services.Own<DiskTrouble>();

    /// <summary>The key of the text that tells the player; null while all is well.</summary>
    public string? TextKey { get; private set; }

    /// <summary>Comes once in a run of the game.</summary>
    public event Action? Found;

    public static void Report(Exception error) => GameApp.CurrentOrNull?.Services.Own<DiskTrouble>().Remember(error);

    private void Remember(Exception error)
    {
        if (TextKey is null)
        {
            _log.Error($"The device keeps nothing: {error.Message}");
            TextKey = error is IOException io && ExceptionUtils.IsHDFull(io) ? "disk_full" : "disk_not_writable";
            Found?.Invoke();
        }
    }
}
