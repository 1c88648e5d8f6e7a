using System.Globalization;
using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>Replaces the names of templates with their ids in JSON texts.</summary>
public static partial class EntityTemplatePreprocessor
{
    private static readonly Logger _log = Logger.For(typeof(EntityTemplatePreprocessor));

    /// <summary>Replaces each quoted template name with its id in the current player's content. Unknown names are logged and kept.</summary>
    public static string ReplaceEntityTemplateNames(string text)
    {
        var templates = GameState.Player.EntityTemplateManager;
        return QuotedName().Replace(text, match =>
        {
            string name = match.Value[1..^1];
            if (templates.GetEntityTemplateByNameThisIsExpensive(name) is { } template)
            {
                return template.EntityTemplateId.ToString(CultureInfo.InvariantCulture);
            }

            _log.Error($"failed to lookup etid for {name} - not replacing");
            return match.Value;
        });
    }

    [GeneratedRegex("\"e_[^\"]*\"")]
    private static partial Regex QuotedName();
}
