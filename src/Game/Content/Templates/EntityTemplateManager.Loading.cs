namespace Studio.Game;

public sealed partial class EntityTemplateManager
{
    /// <summary>Serves the templates of an archive. A damaged one fails and leaves everything as it was.</summary>
    public void Open(string archivePath)
    {
        _log.Info($"Begin parse solid from {archivePath}");
        var archive = new SolidFile(archivePath);
        try
        {
            _log.Info("Finished solid parse, begin index parse");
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
    }
}
