namespace Studio.Game;

/// <summary>A store for uploaded files.</summary>
public interface IS3Manager
{
    void Init();

    Task<bool> Upload(string path, byte[] content);

    Task<byte[]> Get(string path);
}
