using System.Xml;
using System.Xml.Linq;

namespace Studio.Engine;

/// <summary>The clips that every object can play by name, read from UI/Clips.xml on first use.</summary>
public sealed class ClipLibrary(AssetFolder folder, EngineLog log)
{
    private Dictionary<string, Clip>? _clips;

    public IEnumerable<string> Names => Clips.Keys;

    /// <summary>Plays in place of a clip that doesn't exist.</summary>
    public Clip Plain => Find("default") ?? new Clip("default", 0.5f, [], []);

    private Dictionary<string, Clip> Clips => _clips ??= Read();

    public Clip? Find(string name) => Clips.GetValueOrDefault(name);

    /// <summary>Clears the cache, so that a changed file is read again.</summary>
    public void Forget() => _clips = null;

    private Dictionary<string, Clip> Read()
    {
        var clips = new Dictionary<string, Clip>();
        string file = Path.Combine(folder.Root, "UI", "Clips.xml");
        try
        {
            foreach (var element in XDocument.Load(file, LoadOptions.SetLineInfo).Root!.Elements())
            {
                try
                {
                    var clip = ClipReader.Read(element);
                    clips.Add(clip.Name, clip);
                }
                catch (Exception e) when (e is FormatException or ArgumentException)
                {
                    log.Error($"{file}({((IXmlLineInfo)element).LineNumber}): {e.Message}");
                }
            }
        }
        catch (Exception e) when (e is IOException or XmlException)
        {
            log.Error($"{file}: {e.Message}");
        }

        return clips;
    }
}
