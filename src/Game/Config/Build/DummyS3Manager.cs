namespace Studio.Game;

/// <summary>A placeholder for an upload store. It stores nothing.</summary>
public sealed class DummyS3Manager : IS3Manager
{
    private static readonly Logger _log = Logger.For<DummyS3Manager>();

    public void Init() => _log.Info("Initializing S3 Manager");

    public Task<bool> Upload(string path, byte[] content) => Task.FromResult(true);

    public Task<byte[]> Get(string path) => Task.FromException<byte[]>(new NotImplementedException());
}
