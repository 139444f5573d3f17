using Microsoft.Win32.SafeHandles;

namespace Vandrel.Engine.Audio;

/// <summary>
/// Where rendered sounds wait to be heard: a file without a name, which goes with the game. The system keeps in memory what is played often,
/// and takes the rest back when somebody else needs the room.
/// </summary>
public sealed class SoundShelf
{
    /// <summary>Saves must never miss the room that sounds take.</summary>
    const long SPARE = 1L << 30;

    readonly SafeFileHandle file;
    long end;

    SoundShelf(SafeFileHandle file) => this.file = file;

    /// <param name="spare">Bytes that the disk must have.</param>
    /// <returns>Null where there is no room. Sounds stay in memory then.</returns>
    public static SoundShelf? Open(string folder, long spare = SPARE)
    {
        string path = Path.Combine(folder, "sounds.tmp");
        try
        {
            if (new DriveInfo(folder).AvailableFreeSpace < spare) return null;
            var file = File.OpenHandle(path, FileMode.Create, FileAccess.ReadWrite, FileShare.Delete);
            // An open file lives on without its name, and nobody has to clean up after a crash.
            File.Delete(path);
            return new(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write($"Sounds stay in memory: {error.Message}");
            return null;
        }
    }

    /// <returns>Where it lies now, or null if the disk is full.</returns>
    internal long? Add(ReadOnlySpan<byte> sound)
    {
        long place = Interlocked.Add(ref end, sound.Length) - sound.Length;
        try
        {
            RandomAccess.Write(file, sound, place);
            return place;
        }
        catch (IOException error)
        {
            Log.Once($"Sounds stay in memory: {error.Message}");
            return null;
        }
    }

    /// <summary>What can't be read is silence.</summary>
    internal void Read(long place, Span<byte> sound)
    {
        try
        {
            while (sound.Length > 0 && RandomAccess.Read(file, sound, place) is > 0 and var count)
            {
                sound = sound[count..];
                place += count;
            }
        }
        catch (IOException error)
        {
            Log.Once($"A sound can't be read: {error.Message}");
        }
        sound.Clear();
    }
}
