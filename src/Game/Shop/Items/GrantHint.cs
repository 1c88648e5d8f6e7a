using Studio.Engine;

namespace Studio.Game;

/// <summary>Describes which grant a row was designed for. Fields that aren't set match any grant.</summary>
public sealed class GrantHint : ITemplateRecord
{
    private static readonly Logger _log = Logger.For<GrantHint>();

    public GrantType GrantType;
    public int GrantSubjectId;

    /// <summary>A template whose id replaces <see cref="GrantSubjectId"/>, if the player has this template.</summary>
    public int GrantSubjectEtid;
    public string GrantSubject = "";

    public bool Matches(Grant? grant)
    {
        if (grant is null)
        {
            return false;
        }

        if (GrantSubjectEtid != 0)
        {
            if (GameState.Player.GetEntityTemplateById(GrantSubjectEtid) is { } et)
            {
                GrantSubjectId = et.EntityTemplateId;
            }
            else
            {
                _log.Error($"Failed to look up entity template: {GrantSubjectEtid} for GrantHint, ignoring");
            }
        }

        return (GrantType != 0 || GrantSubjectId != 0 || GrantSubject.Length > 0)
            && (GrantType == 0 || GrantType == grant.GrantType)
            && (GrantSubjectId == 0 || GrantSubjectId == grant.GrantSubjectId)
            && (GrantSubject.Length == 0 || GrantSubject == grant.GrantSubject);
    }
}
