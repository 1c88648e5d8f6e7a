using System.Net;
using Google.Protobuf;
using Studio.Services.Discovery;
using Studio.Services.Manifest;

namespace Studio.Game.Tests;

/// <summary>A content server in memory, and a game that loads content from it.</summary>
internal sealed class ContentWeb : HttpMessageHandler
{
    public ContentWeb()
    {
        Environment.Load();
        Environment.Current.Configuration = Configuration;
        ServiceLocator.Requests = new HttpRequestManager(this);
    }

    /// <summary>The published files by path.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>The paths that were requested.</summary>
    public List<string> Asked { get; } = [];

    public GlobalConfiguration Configuration { get; } = new()
    {
        CdnUrl = "http://content.test",
        Android = new ApplicationConfiguration { DefaultManifestVersion = "1.0.0" },
    };

    /// <summary>Publishes a manifest that names one version of each asset, and loads it.</summary>
    public async Task Publish(params (string Asset, string Version)[] assets)
    {
        var manifest = new AssetManifest { Version = "1.0.0" };
        foreach (var (asset, version) in assets)
        {
            manifest.Contents["/" + asset] = new AssetManifestDetails { Version = version };
        }

        Files[$"/Manifests/{GameConstants.EnvName}/manifest-android-1.0.000.bytes"] = manifest.ToByteArray();
        File.Delete(ManifestManager.ManifestDataPath);
        Assert.True(await ServiceLocator.Manifest.Init(Configuration, ApplicationVersion.Parse("1.0.0")));
        Asked.Clear();
    }

    /// <summary>Advances the clock until a load has finished, including all retries.</summary>
    public static async Task<bool> Finish(Task<bool> load)
    {
        while (!load.IsCompleted)
        {
            GameApp.Current.Advance(1);
        }

        return await load;
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        string path = request.RequestUri!.AbsolutePath;
        Asked.Add(path);
        return Task.FromResult(Files.TryGetValue(path, out byte[]? contents)
            ? new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(contents) }
            : new HttpResponseMessage(HttpStatusCode.NotFound));
    }
}
