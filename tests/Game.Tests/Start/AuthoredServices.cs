using Studio.Backend;

namespace Studio.Game.Tests;

/// <summary>Services that run with modified versions of the authored files.</summary>
internal sealed class AuthoredServices : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("services-").FullName;
    private readonly RunningBackend _services;

    /// <param name="time">The services' clock.</param>
    /// <param name="edit">Called with a file's name and text. Returns the new text.</param>
    public AuthoredServices(TimeProvider time, Func<string, string, string> edit)
    {
        string data = Directory.CreateDirectory(Path.Combine(_folder, "data")).FullName;
        foreach (string file in Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "ServiceData")))
        {
            string name = Path.GetFileName(file);
            File.WriteAllText(Path.Combine(data, name), edit(name, File.ReadAllText(file)));
        }

        _services = Task.Run(() => BackendApp.Start(Path.Combine(_folder, "services"), settings: ["--ServiceData=" + data], time: time)).GetAwaiter().GetResult();
    }

    public string Address => _services.Address;

    public void Dispose()
    {
        Task.Run(async () => await _services.DisposeAsync()).GetAwaiter().GetResult();
        Directory.Delete(_folder, recursive: true);
    }
}
