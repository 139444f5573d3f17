using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using static SDL.SDL3;

namespace Vandrel.Desktop;

/// <summary>
/// Plays the mixer's sum on the system's sound device. Devices come and go, and sound servers start again: whenever nobody takes the sound, it looks for
/// somebody who does.
/// </summary>
sealed unsafe class Speaker : IDisposable
{
    const int BLOCK = 512;
    const string SILENT = "There is no sound until a speaker or a sound server appears.";

    /// <summary>Milliseconds. Some systems complain about each search, so they become rare.</summary>
    const long PATIENCE = 5000, LONGEST_PAUSE = 60000;

    readonly GCHandle self;
    readonly Mixer mixer;
    readonly Action<string, string> notify;
    readonly float[] block = new float[BLOCK * 2];
    SDL_AudioStream* stream;
    long looked, heard, pause = PATIENCE;
    bool isLost, isSilent, isTold;

    public Speaker(Mixer mixer, Action<string, string> notify)
    {
        this.notify = notify;
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        Open();
    }

    /// <summary>Once per frame.</summary>
    public void Update()
    {
        var now = Environment.TickCount64;
        if (now - looked < pause) return;
        looked = now;
        if (stream is not null && !isLost && now - Volatile.Read(ref heard) < PATIENCE) return;
        Close();
        Open();
        // Right after the computer's start the sound server may still be on its way.
        if (!isSilent || isTold) return;
        isTold = true;
        notify("Vandrel", SILENT);
    }

    /// <summary>Every search finds those again that couldn't be opened before. Only what comes later is news.</summary>
    public void OnDeviceAdded()
    {
        if (stream is null && Environment.TickCount64 - looked > 1000) looked = -LONGEST_PAUSE;
    }

    /// <summary>A device was taken away. If it was the one that plays, and the system has no other, a new one is awaited.</summary>
    public void OnDeviceRemoved()
    {
        int count;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        isLost |= count == 0;
    }

    void Open()
    {
        (isLost, looked, heard) = (false, Environment.TickCount64, Environment.TickCount64);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Clip.RATE };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(self));
        var isSilentNow = stream is null;
        if (!isSilentNow) SDL_ResumeAudioStreamDevice(stream);
        if (isSilentNow != isSilent) Log.Write(isSilentNow ? SILENT : "There is sound again.");
        isSilent = isSilentNow;
        pause = isSilent ? Math.Min(2 * pause, LONGEST_PAUSE) : PATIENCE;
    }

    void Close()
    {
        if (stream is not null) SDL_DestroyAudioStream(stream);
        stream = null;
        // Only a fresh start finds a sound server that started again.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint speaker, SDL_AudioStream* stream, int needed, int total)
    {
        if (GCHandle.FromIntPtr(speaker).Target is Speaker one) one.Fill(stream, needed);
    }

    void Fill(SDL_AudioStream* to, int needed)
    {
        Volatile.Write(ref heard, Environment.TickCount64);
        for (; needed > 0; needed -= block.Length * sizeof(float))
        {
            mixer.Mix(block);
            fixed (float* samples = block)
                SDL_PutAudioStreamData(to, (nint)samples, block.Length * sizeof(float));
        }
    }

    public void Dispose()
    {
        Close();
        self.Free();
    }
}
