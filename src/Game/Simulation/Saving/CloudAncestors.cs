using System.Buffers.Binary;
using System.Security.Cryptography;
using Google.Protobuf;

namespace Studio.Game;

/// <summary>
/// Identifies the cloud saves from which the device's player record is descended: the one it was loaded from, and those uploaded since. This doesn't
/// depend on any clock. The list is stored with the record on the device.
/// </summary>
internal sealed class CloudAncestors
{
    private const int MostKept = 256;
    private readonly List<ulong> _digests = [];

    public CloudAncestors(ByteString? kept = null)
    {
        for (int i = 0; i + sizeof(ulong) <= kept?.Length; i += sizeof(ulong))
        {
            _digests.Add(BinaryPrimitives.ReadUInt64LittleEndian(kept.Span[i..]));
        }
    }

    public bool IsEmpty => _digests.Count == 0;

    /// <summary>Adds a save that is in the cloud, or is about to be uploaded.</summary>
    public void Add(ReadOnlySpan<byte> payload)
    {
        if (_digests.Count == MostKept)
        {
            // Keep the first entry, because it is the only one that is known to have reached the cloud.
            _digests.RemoveAt(1);
        }

        _digests.Add(Digest(payload));
    }

    /// <summary>
    /// Called when this save is known to be in the cloud. Removes all older ones: they could only return to the cloud if somebody restored them on
    /// purpose, and must then not count as ancestors.
    /// </summary>
    public void Confirm(ReadOnlySpan<byte> payload) => _digests.RemoveRange(0, Math.Max(_digests.LastIndexOf(Digest(payload)), 0));

    public bool Contains(ReadOnlySpan<byte> payload) => _digests.Contains(Digest(payload));

    public ByteString Write()
    {
        byte[] bytes = new byte[_digests.Count * sizeof(ulong)];
        for (int i = 0; i < _digests.Count; i++)
        {
            BinaryPrimitives.WriteUInt64LittleEndian(bytes.AsSpan(i * sizeof(ulong)), _digests[i]);
        }

        return ByteString.CopyFrom(bytes);
    }

    private static ulong Digest(ReadOnlySpan<byte> payload) => BinaryPrimitives.ReadUInt64LittleEndian(SHA256.HashData(payload));
}
