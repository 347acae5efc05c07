using Engine.Device;

namespace Game.Model;

/// <summary>The languages of texts and voices, and the few texts that are needed before the table of texts can be read.</summary>
public static class LocalizeSetting
{
    static readonly string[] english =
    [
        "Confirm", "Cancel", "Retry", "Quit",
        "Allow \"Zarn\" to access your photo and media library?",
        "This lets you to have an access to the in-game video recording program. It will only save recorded in-game videos to your device.",
        "Additional download is required.\nWe strongly recommend that you connect to Wi-Fi network\nto avoid incurring significant data charges.\n( {0}MB )",
        "Not enough space to download patch files.\nTo continue, {0}MB or more free space is required.",
        "An error occurred while downloading data.",
        "Download",
        "Would you like to download voice file ({0}MB)?\nYou can also download it later in [Settings].",
    ];

    static readonly string[] korean =
    [
        "확인", "취소", "재시도", "종료",
        "Zarn 이(가) 기기 사진, 미디어, 파일에 접근을(를) 할 수 있도록 허용하시겠습니까?",
        "기기, 사진, 미디어, 파일 엑세스 고객님의 사진과 파일에는 접근하지 않으니 걱정하지 않으셔도 됩니다.\n이 권한은 게임 설치 및 게임 내 동영상 녹화 기능 사용을 위해 필요하며 권한을 허용하실 경우 고객님 단말기의 메모리에 게임을 설치 하거나 동영상을 저장할 수 있습니다.",
        "{0}MB의 패치 파일을 다운로드합니다.\nLTE 모바일 네트워크 이용시에 별도의 데이터 요금이 발생할 수 있습니다.\n계속 하시겠습니까?",
        "패치파일 다운로드를 위한 저장공간이 부족합니다.\n디바이스에 {0}MB 이상의 여유공간이 필요합니다.",
        "데이터 다운로드에 실패하였습니다.",
        "다운로드",
        "{0}MB의 음성 데이터를 다운로드 하시겠습니까?\n지금 하지 않아도 [설정]에서 다운로드 할 수 있습니다.",
    ];

    public static SystemLanguage CurrentLanguage =>
        (SystemLanguage)Preferences.GetInt(nameof(GameOptionType.Language), (int)SystemLanguage.English);

    public static SystemLanguage CurrentVoiceLanguage =>
        (SystemLanguage)Preferences.GetInt(nameof(GameOptionType.VoiceLanguage), (int)SystemLanguage.English);

    /// <summary>Whether there are voices for those who read that language.</summary>
    public static bool IsSupportedVoice(SystemLanguage lang) => lang == SystemLanguage.English;

    /// <summary>What a language calls itself, by its code ("ko" or "ko-KR"); empty for a code that nobody knows.</summary>
    public static string GetLanguageName(string languageCode) => languageCode switch
    {
        "ko" or "ko-KR" => "한국어",
        "en" or "en-US" => "English",
        _ => "",
    };

    public static string GetText(ConstString type) => (CurrentLanguage == SystemLanguage.Korean ? korean : english)[(int)type];

    public static string GetTextFormat(ConstString type, params object[] args) => string.Format(GetText(type), args);
}
