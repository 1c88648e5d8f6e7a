using Google.Protobuf;

namespace Studio.Game;

public sealed partial class EntityTemplateManager
{
    /// <summary>The name of the game data in the asset manifest.</summary>
    public const string GameDataManifestPath = "Data/GameData.bin";

    private string _binPath = "";

    /// <summary>The version of the loaded game data, or null for a library in memory.</summary>
    public ApplicationVersion? LoadedVersion { get; private set; }

    public ApplicationVersion? RequiredVersion { get; private set; }

    public string DataVersionString => LoadedVersion?.ToVersionString() ?? "Local";

    private string GameDataVersionFilePath => Path.Combine(_binPath, "GameDataVersion.txt");

    private string GameDataFilePath => Path.Combine(_binPath, "GameData.zip");

    /// <summary>Loads the game data in the version required by the manifest, from the device or from the content network.</summary>
    public Task<bool> Init(string persistentDataPath)
    {
        _binPath = persistentDataPath;
        return InitLazily(force: false);
    }

    /// <summary>Loads the game data. Downloads it again if <paramref name="force"/> is set or if the data on the device is damaged.</summary>
    public async Task<bool> InitLazily(bool force)
    {
        _log.Info($"Initializing ET repo with lazy ETs at path {_binPath}");
        var file = await ManifestManager.LoadFileDefinedInManifest(
            GameDataManifestPath, GameDataVersionFilePath, GameDataFilePath, GenerateUrlPathFromVersion, force, IsGameData);
        LoadedVersion = file.LoadedVersion;
        RequiredVersion = file.RequiredVersion;
        if (!file.Succeeded)
        {
            _log.Error("Failed to load game data zip file");
            return false;
        }

        try
        {
            Open(file.FilePath);
            return true;
        }
        catch (Exception e) when (e is InvalidDataException or InvalidProtocolBufferException)
        {
            _log.Error($"The game data is damaged: {e.Message}");
            File.Delete(GameDataVersionFilePath);
            return !force && await InitLazily(force: true);
        }
    }

    /// <summary>Returns the URL of a version of the game data.</summary>
    public string GenerateUrlPathFromVersion(ApplicationVersion version) =>
        $"{Environment.Current.AssetPath}GameData-{version.ToVersionString()}-{Environment.Current.Platform}.bin";

    /// <summary>Opens an archive of templates. If it is damaged, throws and keeps the previous templates.</summary>
    public void Open(string archivePath)
    {
        _log.Info($"Begin parse solid from {archivePath}");
        var archive = new SolidFile(archivePath);
        try
        {
            _log.Info("Finished solid parse, begin index parse");
            _log.Info(archive.Describe());
            var index = EntityTemplateIndex.Parser.ParseFrom(archive.GlobalMeta ?? throw new InvalidDataException($"{archivePath} has no index"));
            index.Init();
            _log.Info($"Finished index parse - found {index.EntityTemplateCount} entity templates");
            Index = index;
        }
        catch
        {
            archive.Dispose();
            throw;
        }

        _parsedSolidFile?.Dispose();
        _parsedSolidFile = archive;
        _loadedEntityTemplates.Clear();
        _templatesByTag.Clear();
    }

    private static bool IsGameData(string path)
    {
        try
        {
            using var archive = new SolidFile(path);
            return archive.GlobalMeta is not null;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>Parses an entry. If it is damaged, the next start downloads the game data again.</summary>
    private EntityTemplate Decode(SolidEntry entry)
    {
        try
        {
            return RecordReader.Read<EntityTemplate>(entry.Contents);
        }
        catch (InvalidProtocolBufferException) when (LoadedVersion != null)
        {
            File.Delete(GameDataVersionFilePath);
            throw;
        }
    }
}
