namespace Zerin.Engine;

/// <summary>
/// Plays a video onto a texture, with its sound through the given source. A broken address raises
/// <see cref="Failed"/>; a clip that is missing or can't be decoded raises that and then <see cref="EndReached"/>. All
/// events come in a later step than the call that led to them.
/// </summary>
public sealed class VideoPlayer : Component
{
    private const double ToleranceSeconds = 0.0001;

    private readonly VideoScreen _screen;
    private string? _url;
    private VideoClip? _clip;
    private IVideoStream? _stream;
    private FilmSource? _film;
    private FilmSource? _lastFilm;
    // Lips that move before or after their words are noticed soon.
    private Tether _tether = new(mostSecondsApart: 0.1);
    private double _seconds;
    private double _lengthOfStream;
    private double _framesPerSecond;
    private int _callCount;
    private bool _isOn;
    private bool _isOpening;
    private bool _hasStarted;
    private bool _hasJumped;
    private bool _isAtEnd;

    public VideoPlayer() => _screen = new VideoScreen(this);

    /// <summary>Once a play, when the first picture is shown.</summary>
    public event Action? Started;
    public event Action? EndReached;
    public event Action<string>? Failed;

    /// <summary>Address of a video or a film on the web or on disk. Takes the place of <see cref="Clip"/>.</summary>
    public string? Url
    {
        get => _url;
        set => Choose(value, null);
    }

    /// <summary>Takes the place of <see cref="Url"/>.</summary>
    public VideoClip? Clip
    {
        get => _clip;
        set => Choose(null, value);
    }

    /// <summary>Shows the pictures on the node's own Image or SpriteRenderer when not set.</summary>
    public Image? Target { get; set; }

    /// <summary>Lends its group, volume and mute to the video's sound.</summary>
    public AudioSource? Sound { get; set; }

    /// <summary>Null until something is to be seen.</summary>
    public Texture? Texture => _screen.Texture;

    /// <summary>True from the call of <see cref="Play"/> on, also while the video is still being fetched.</summary>
    public bool IsPlaying => _isOn && !IsPaused;
    public bool IsPaused { get; private set; }

    /// <summary>In seconds; 0 for an address until it is known.</summary>
    public double Length => _clip is { Length: > 0 } clip ? clip.Length : _lengthOfStream;

    /// <summary>Seconds from the start. A jump is ignored before the length is known.</summary>
    public double Time
    {
        get => _seconds;
        set
        {
            if (Length > 0)
            {
                JumpTo(Math.Clamp(value, 0, Length));
            }
        }
    }

    public long Frame
    {
        get => (long)((_seconds * _framesPerSecond) + ToleranceSeconds);
        set => Time = _framesPerSecond > 0 ? value / _framesPerSecond : 0;
    }

    /// <summary>What is to be read below it. Only films have such texts, and only once they have started.</summary>
    public IReadOnlyList<Caption> Captions => _film?.Film?.Captions ?? [];

    /// <summary>The second from which on nobody speaks any more. Only films tell; a video speaks to its end.</summary>
    public double LastWord => Math.Min(_film?.Film?.LastWord ?? Length, Length);

    public long FrameCount => (long)Math.Round(Length * _framesPerSecond);

    internal IEnumerable<string> Said => IsPlaying ? _film?.Film?.SaidAt(_seconds) ?? [] : [];

    internal bool IsSpeaking => IsPlaying && _stream is { } stream && stream.IsSpeakingAt(_seconds);

    private string Source => _clip?.Source ??
        (Uri.TryCreate(_url, UriKind.Absolute, out var address) && address.IsFile ? address.LocalPath : _url ?? "");

    /// <summary>Starts from the beginning, or goes on after a pause.</summary>
    public void Play()
    {
        IsPaused = false;
        if (_isOn || !IsActive)
        {
            return;
        }

        _callCount++;
        _isOn = true;
        _hasStarted = false;
        _seconds = _isAtEnd ? 0 : _seconds;
        _isAtEnd = false;
        Game.Current.Videos.Add(this);
        if (!_screen.ShowsFilm || !FilmSource.IsFilm(Source))
        {
            _screen.Clear(_clip?.Width ?? Texture?.Width ?? 0, _clip?.Height ?? Texture?.Height ?? 0);
        }

        Loop.Forget(Open());
    }

    public void Pause()
    {
        IsPaused = _isOn;
        _stream?.Sound.Pause();
    }

    /// <summary>Ends it without an event, and goes back to the start.</summary>
    public void Stop()
    {
        _callCount++;
        TurnOff();
        _seconds = 0;
        _isAtEnd = false;
    }

    protected internal override void OnDisable() => Stop();

    protected internal override void OnDestroy()
    {
        _screen.Close();
        _film?.Dispose();
        _lastFilm?.Dispose();
        (_film, _lastFilm) = (null, null);
    }

    internal void Step(float seconds)
    {
        if (_isOpening || IsPaused)
        {
            return;
        }

        _seconds += seconds;
        if (_stream is not null)
        {
            StayWithSound(_stream);
            Show(_stream);
        }

        var end = Length > 0 ? Length : _stream?.End ?? double.PositiveInfinity;
        if (_seconds > end - ToleranceSeconds)
        {
            _seconds = end;
            _isAtEnd = true;
            TurnOff();
            Guard.Run(static player => player.EndReached?.Invoke(), this, "the end of a video");
        }
    }

    private void Choose(string? url, VideoClip? clip)
    {
        if (url != _url || clip != _clip)
        {
            Stop();
            KeepLastPicture();
            _url = url;
            _clip = clip;
            _lengthOfStream = 0;
            _framesPerSecond = 0;
        }
    }

    private async Task Open()
    {
        _isOpening = true;
        do
        {
            _hasJumped = false;
            _stream?.Dispose();
            var stream = MakeStream();
            _stream = stream;
            var problem = await stream.Open();
            if (_stream != stream)
            {
                return; // Stopped meanwhile.
            }

            if (problem is null)
            {
                Begin(stream);
            }
            else if (_hasStarted)
            {
                _seconds = Length; // There are no more pictures where it was sent.
            }
            else
            {
                await Fail(problem);
                return;
            }
        }
        while (_hasJumped);

        _isOpening = false;
        if (!_hasStarted)
        {
            _hasStarted = true;
            Guard.Run(static player => player.Started?.Invoke(), this, "the start of a video");
        }
    }

    private IVideoStream MakeStream() => FilmSource.IsFilm(Source)
        ? new FilmStream(_film ??= new(Source), _seconds)
        : new VideoStream(Source, _seconds);

    private void Begin(IVideoStream stream)
    {
        _lengthOfStream = stream.Length;
        _framesPerSecond = stream.FramesPerSecond;
        Game.Current.Sounds.Mix.Add(stream.Sound);
        Show(stream);
        _lastFilm?.Dispose();
        _lastFilm = null;
    }

    // Somebody who speaks in several films, one after another, doesn't disappear between them.
    private void KeepLastPicture()
    {
        if (_film?.Film is { } film && _screen.Shows(film))
        {
            _lastFilm = _film;
        }
        else
        {
            _film?.Dispose();
        }

        _film = null;
    }

    private async Task Fail(string problem)
    {
        var name = _clip?.Name ?? _url?.Split('?')[0].Split('/')[^1];
        var text = name is null ? "There is no video to play." : $"Video '{name}' can't be played: {problem}.";
        Log.Warning(text);
        var call = _callCount;
        TurnOff();
        Guard.Run(static news => news.player.Failed?.Invoke(news.text), (player: this, text), "the failure of a video");
        if (_url is not null)
        {
            return;
        }

        // The games wait for the end of a clip alone and would hang.
        await Loop.NextFrame(Token);
        if (call == _callCount)
        {
            Guard.Run(static player => player.EndReached?.Invoke(), this, "the end of a video");
        }
    }

    private void JumpTo(double seconds)
    {
        _seconds = seconds;
        _isAtEnd = false;
        if (_isOpening)
        {
            _hasJumped = true; // Dragging a slider must not start a program at every step.
        }
        else if (_isOn)
        {
            Loop.Forget(Open());
        }
    }

    private void TurnOff()
    {
        if (_isOn)
        {
            Game.Current.Videos.Remove(this);
        }

        _isOn = false;
        _isOpening = false;
        IsPaused = false;
        _stream?.Dispose();
        _stream = null;
    }

    private void StayWithSound(IVideoStream stream)
    {
        var sound = stream.Sound;
        sound.Play(Sound?.Gain ?? AudioMixer.Default.GainOf(null));
        if (!Game.Current.Sounds.Mix.IsHeard)
        {
            sound.SkipTo(_seconds);
            return;
        }

        var ahead = _tether.Pull(_seconds, sound.Seconds);
        if (ahead > 0)
        {
            sound.SkipTo(_seconds);
        }
        else if (ahead < 0)
        {
            _seconds = sound.Seconds; // The game hung while the sound went on.
        }
    }

    private void Show(IVideoStream stream) => stream.Show(_screen, _seconds + ToleranceSeconds);
}
